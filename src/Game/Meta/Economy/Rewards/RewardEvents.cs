namespace Embermoor.Meta.Economy.Rewards;

/// <summary>Shows a reward that was given.</summary>
/// <param name="OnShownCallback">Called when it becomes visible.</param>
/// <param name="LocalizationKey">Of the title; null leaves it as it is.</param>
/// <param name="IsBrief">The player has just been told what he gets: a small pop-up, which goes by itself.</param>
/// <param name="WaitsForHome">It is no answer to the player, so it must not stop him on the moors.</param>
/// <param name="IsInPurse">The money was counted when it was found, and doesn't fly to its purse.</param>
public readonly record struct RewardPopupEvent(
    RewardItems? Items, bool ShowExperience = false, Action? OnShownCallback = null, string? LocalizationKey = null,
    bool IsBrief = false, bool WaitsForHome = false, bool IsInPurse = false) : IEvent;

public readonly record struct PremiumChestOpeningCompleteEvent : IEvent;
