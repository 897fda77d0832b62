namespace Embermoor.Services.Monetisation.Adverts;

/// <summary>
/// Pushed when a rewarded advert was watched to the end. If a purchase lets the player skip adverts, only an <see cref="AdsWatchedEvent"/>
/// is pushed.
/// </summary>
public readonly record struct RewardedAdComplete(
    string Placement, AdvertisingPlacementType AdvertisingPlacementType, TypeReward RewardType, long Amount) : IEvent;

/// <summary>What the player did with a reward that the HUD offered for an advert.</summary>
public readonly record struct RewardedGameHudEvent(PlayerActionOnReward PlayerActionOnReward, TypeReward CurrencyType, long Amount)
    : IEvent;

public enum PlayerActionOnReward { NotOpened, Closed, Watched, CanNotWatched }

public readonly record struct AdsWatchedEvent(int Count) : IEvent;
public readonly record struct InterstitialAdCompletedEvent : IEvent;
public readonly record struct ShowAppOpenEvent : IEvent;
