namespace Embermoor.Meta.Economy.Rewards;

/// <summary>Shows a reward that was given.</summary>
/// <param name="OnShownCallback">Called when it becomes visible.</param>
/// <param name="LocalizationKey">Of the title; null leaves it as it is.</param>
public readonly record struct RewardPopupEvent(
    RewardItems? Items, bool ShowExperience = false, Action? OnShownCallback = null, string? LocalizationKey = null) : IEvent;

public readonly record struct PremiumChestOpeningCompleteEvent : IEvent;
