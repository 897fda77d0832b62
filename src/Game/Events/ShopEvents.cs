using System.Numerics;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Services.Monetisation.Store;
using Embermoor.UI.Badges;

namespace Embermoor.Events;

public readonly record struct HardCurrencyBoughtEvent(long Amount) : IEvent;
public readonly record struct NoAdsInAppActivatedEvent : IEvent;
public readonly record struct InAppPurchaseCompletedEvent(IapResult Iap) : IEvent;

/// <summary>Shows a reward that was given.</summary>
/// <param name="OnShownCallback">Called when it becomes visible.</param>
/// <param name="LocalizationKey">Of the title; null leaves it as it is.</param>
public readonly record struct RewardPopupEvent(
    RewardItems? Items, bool ShowExperience = false, Action? OnShownCallback = null, string? LocalizationKey = null) : IEvent;

// Chests
public readonly record struct ChestOpenedEvent(string ChestId, int Amount) : IEvent;

/// <param name="ItemID">Without the ending for the rarity.</param>
public readonly record struct LootBoxItemDroppedEvent(string SourceID, string ItemID, string ItemRarity, string ItemType) : IEvent;

// Offers
public readonly record struct ShowOfferIconEvent(string OfferId, bool UseTimer) : IEvent;
public readonly record struct HideOfferIconEvent(string OfferId) : IEvent;
public readonly record struct DiscardOfferEvent(string OfferId) : IEvent;
public readonly record struct OfferWindowShowedEvent(string WindowName) : IEvent;

// Shops of the people in the settlement
public readonly record struct ShopBoughtEvent(string Type) : IEvent;
public readonly record struct ShopNpcSummonedEvent(string NpcID) : IEvent;

public readonly record struct Meta_PremiumChestCameraEvent(bool Active, bool InCenter, string? ChestKind) : IEvent;

// What the views ask of the interface
/// <param name="TextKey">The text over the waiting screen.</param>
public readonly record struct ShowProcessingLoaderEvent(string TextKey) : IEvent;

public readonly record struct HideProcessingLoaderEvent : IEvent;
public readonly record struct ShopButtonNotificationEvent(bool HasNotification, NotificationIconColor Color) : IEvent;
public readonly record struct TopHudChangeStateRequestedEvent(bool IsActive) : IEvent;
/// <param name="CountedAmount">For a gain that the purse has counted already: it counts so much again as the icons land.</param>
public readonly record struct AddHardCurrencyAnimationEvent(Vector3 Position, long CountedAmount = 0) : IEvent;
