using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Services.Monetisation.Store;

namespace Embermoor.Meta.Shop;

public readonly record struct HardCurrencyBoughtEvent(long Amount) : IEvent;
public readonly record struct NoAdsInAppActivatedEvent : IEvent;
public readonly record struct InAppPurchaseCompletedEvent(IapResult Iap) : IEvent;
public readonly record struct InAppPurchaseFailedEvent(IapResult Iap) : IEvent;
public readonly record struct SubscriptionEvent(SubscriptionData? SubscriptionData) : IEvent;

// Chests
public readonly record struct ChestOpenedEvent(string ChestId, int Amount) : IEvent;

/// <param name="LootBoxID">The id of a chest or a special pack.</param>
public readonly record struct LootBoxOpenedEvent(string LootBoxID, BuyButtonType OpenedType) : IEvent;

/// <param name="ItemID">The item's id without the rarity at its end.</param>
public readonly record struct LootBoxItemDroppedEvent(string SourceID, string ItemID, string ItemRarity, string ItemType) : IEvent;

// Requests from the shop's sections to its window
public readonly record struct Meta_ShopConfirmWindowEvent(CrystalPackData CrystalPackData, Action<CrystalPackData> ActionBuy) : IEvent;
public readonly record struct Meta_ShopChestWindowEvent(ChestPackData ChestPackData, RewardItems RewardItems) : IEvent;
public readonly record struct Meta_ShopPremiumChestWindowEvent(PremiumChestPackData PremiumChestPackData, RewardItems RewardItems) : IEvent;
public readonly record struct Meta_PremiumChestCameraEvent(bool Active, bool InCenter, string? ChestKind) : IEvent;

/// <summary>Opens the pop-up that shows the chances of the premium chests. A chest that isn't on sale is null.</summary>
public readonly record struct PremiumChestInfoViewEvent(
    PremiumChestPackData? ChestData, PremiumChestPackData? PyramidData, PremiumChestPackData? ResistData, PremiumChestPackData? NobleData,
    PremiumChestPackData? ConsumablesData) : IEvent;
