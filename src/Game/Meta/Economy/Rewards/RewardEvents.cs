namespace Embermoor.Meta.Economy.Rewards;

/// <summary>Shows a reward that was given.</summary>
/// <param name="OnShownCallback">Called when it becomes visible.</param>
/// <param name="LocalizationKey">Of the title; null leaves it as it is.</param>
/// <param name="IsBrief">The player has just been told what he gets: a small pop-up, which goes by itself.</param>
public readonly record struct RewardPopupEvent(
    RewardItems? Items, bool ShowExperience = false, Action? OnShownCallback = null, string? LocalizationKey = null, bool IsBrief = false)
    : IEvent;

public readonly record struct PremiumChestOpeningCompleteEvent : IEvent;
