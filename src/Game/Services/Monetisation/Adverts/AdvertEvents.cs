namespace Embermoor.Services.Monetisation.Adverts;

/// <summary>A rewarded advert ran to its end. A skipped one is only an <see cref="AdsWatchedEvent"/>.</summary>
public readonly record struct RewardedAdComplete(
    string Placement, AdvertisingPlacementType AdvertisingPlacementType, TypeReward RewardType, long Amount) : IEvent;

/// <summary>What became of a reward that the HUD offered.</summary>
public readonly record struct RewardedGameHudEvent(PlayerActionOnReward PlayerActionOnReward, TypeReward CurrencyType, long Amount)
    : IEvent;

public enum PlayerActionOnReward { NotOpened, Closed, Watched, CanNotWatched }

public readonly record struct AdsWatchedEvent(int Count) : IEvent;
public readonly record struct InterstitialAdCompletedEvent : IEvent;
public readonly record struct ShowAppOpenEvent : IEvent;
