/*
 * Carries the outcome of store purchases and offers, and the requests that shop sections make to
 * the shop window. Requests bring the pack data along, so the window needs no lookup. For a
 * crystal pack the purchase itself comes as a delegate, which the handler calls with the pack once
 * the player agrees.
 */
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Services.Monetisation.Store;

namespace Embermoor.Events;

/// <summary>
/// Holds the same type of result as InAppPurchaseCompletedEvent, so failures reach only those who
/// subscribe to this record.
/// </summary>
public readonly record struct InAppPurchaseFailedEvent(IapResult Iap) : IEvent;
public readonly record struct OfferBoughtEvent(OfferPackData Data) : IEvent;
public readonly record struct OfferTimeIsOverEvent(OfferPackData Data) : IEvent;
/// <summary>
/// The data may be null, so check it before reading.
/// </summary>
public readonly record struct SubscriptionEvent(SubscriptionData? SubscriptionData) : IEvent;

/// <param name="LootBoxID">Of a chest or a special pack.</param>
public readonly record struct LootBoxOpenedEvent(string LootBoxID, BuyButtonType OpenedType) : IEvent;

// What the sections ask of the shop window
public readonly record struct Meta_ShopConfirmWindowEvent(CrystalPackData CrystalPackData, Action<CrystalPackData> ActionBuy) : IEvent;
public readonly record struct Meta_ShopChestWindowEvent(ChestPackData ChestPackData, RewardItems RewardItems) : IEvent;
public readonly record struct Meta_ShopPremiumChestWindowEvent(PremiumChestPackData PremiumChestPackData, RewardItems RewardItems) : IEvent;

/// <summary>A chest that the definitions don't sell is null.</summary>
public readonly record struct PremiumChestInfoViewEvent(
    PremiumChestPackData? ChestData, PremiumChestPackData? PyramidData, PremiumChestPackData? ResistData, PremiumChestPackData? NobleData,
    PremiumChestPackData? ConsumablesData) : IEvent;
