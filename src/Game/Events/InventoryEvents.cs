/*
 * Tells the rest of the game about changes to what the player owns: currencies, loot, equipment,
 * potions, heroes and skins, with a few requests for the inventory's scene. Each record type has
 * its own handler list on the EventManager, so a subscriber hears only the exact types it asked
 * for. Some records bring the new values along; others have no fields, and their handlers must
 * read the current state elsewhere.
 */
using System.Numerics;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Inventory;

namespace Embermoor.Events;

// Currencies
public readonly record struct HardCurrencyCollectedEvent(string Source, long Amount) : IEvent;
public readonly record struct CrystalCurrencyCollectedEvent(string Source, long Amount) : IEvent;
public readonly record struct HardCurrencySpentEvent(long Amount, long CurrentBalance, string SpendSourceID) : IEvent;
public readonly record struct CrystalCurrencySpentEvent(long Amount, long CurrentBalance, CurrencySpendSource SpendSource) : IEvent;
/// <summary>
/// Names the currency in Type, unlike the two records above. The bus doesn't relate them: pushing
/// HardCurrencySpentEvent calls no handler of this one, so a sender that wants both groups to hear
/// of a payment has to push both records.
/// </summary>
public readonly record struct CurrencySpentEvent(CurrencyType Type, long Amount, long CurrentBalance) : IEvent;
/// <param name="CountedAmount">For a gain that the purse has counted already: it counts so much again as the icons land.</param>
public readonly record struct AddSoftCurrencyAnimationEvent(Vector3 Position, long CountedAmount = 0) : IEvent;
/// <summary>
/// Undefined is the enum's first member and so has the value 0, which is what a push without data
/// would carry. Pass the kind explicitly, and keep Undefined first.
/// </summary>
public readonly record struct BoughtHardInStoreEvent(PurchaseCurrencyKind Kind) : IEvent;

/// <summary>How a purchase was paid. Reports carry the names as they are written here.</summary>
public enum PurchaseCurrencyKind : byte { Undefined, soft, hard, inapp, ads, free }

// Loot
public readonly record struct TaroCardCollectedEvent(string Id) : IEvent;
public readonly record struct TaroCardUpgradedEvent(string Id, Rarity ToRarity) : IEvent;
public readonly record struct LootCollectedEvent(string InventoryItemId) : IEvent;
/// <summary>
/// Rarity is text here, but TaroCardUpgradedEvent uses the enum, so the two can't be compared
/// without converting one of them.
/// </summary>
public readonly record struct ItemDroppedEvent(string ItemID, int Count, string Rarity, string Type, LootDropSource DropSource) : IEvent;
public readonly record struct AmuletTrophyCollectedEvent(string Id, string Type) : IEvent;
public readonly record struct PremiumChestOpeningCompleteEvent : IEvent;

// Equipment. Ids come without the ending for the rarity, unless they are called Id.
public readonly record struct EquipmentAddedEvent(Rarity Rarity) : IEvent;
public readonly record struct ItemEquippedEvent(string ItemID, string Rarity, string Type, int Level) : IEvent;
public readonly record struct AmuletTrophyEquippedEvent(string Id, string Type) : IEvent;
/// <summary>
/// The level stands second here but last in ItemEquippedEvent. Rarity and Type are both strings, so
/// the compiler won't notice if they are swapped.
/// </summary>
public readonly record struct ItemUpgradedEvent(string ItemID, int UpgradeLevel, string Rarity, string Type) : IEvent;
public readonly record struct ItemDismantledEvent(string ItemID, string Rarity, string Type) : IEvent;
public readonly record struct ItemMergedEvent : IEvent;
public readonly record struct ItemDeconstructedEvent : IEvent;

/// <param name="ItemID">With the ending for the rarity.</param>
public readonly record struct CraftFusedEvent(string ItemID) : IEvent;

// Potions
public readonly record struct ConsumableMenuOpenedEvent(IReadOnlyList<ConsumableItemInfo> EquippedItems) : IEvent;
public readonly record struct ConsumableUsedEvent(string ID, ConsumableType Type, string EffectType) : IEvent;

public readonly record struct ConsumableEquippedEvent(
    string ID, ConsumableType Type, string EffectType, ConsumablePlace Placement) : IEvent;

// Heroes and skins
/// <param name="PriceData">Null when the refusal is not about the price.</param>
public readonly record struct HeroBuyingRefusedEvent(HeroPriceData? PriceData) : IEvent;

public readonly record struct HeroBoughtEvent(string HeroId) : IEvent;
public readonly record struct HeroChangedEvent(string HeroId) : IEvent;
/// <summary>
/// Brings no hero id, unlike HeroChangedEvent, so a handler has to look up the hero itself.
/// </summary>
public readonly record struct HeroGlobalChangedEvent : IEvent;
/// <summary>
/// The level and both prices are ints side by side; named arguments keep them from being mixed up.
/// </summary>
public readonly record struct HeroUpgradedEvent(string HeroId, int HeroLevel, int SoftPrice, int HeroProgressPrice) : IEvent;
public readonly record struct HeroSkinSelectedEvent(string HeroId, string SkinId) : IEvent;
/// <summary>
/// Can also stand for a purchase that failed, so check IsSuccess before treating the skin as owned.
/// </summary>
public readonly record struct SkinBoughtEvent(string HeroId, string SkinId, bool IsSuccess) : IEvent;
public readonly record struct SkinChangedEvent : IEvent;
public readonly record struct SkinDiscoveredEvent(string Id) : IEvent;

// The inventory's own scene
public readonly record struct ShopEquipmentInfoViewEvent(IInventoryItemData InventoryData) : IEvent;
/// <summary>
/// A push without data would carry false, so switching on needs an explicit true. The same goes for
/// the other flags in this group.
/// </summary>
public readonly record struct Meta_InventoryCameraEvent(bool Active) : IEvent;
public readonly record struct Meta_InventoryCameraBackgroundVisibilityRequest(bool IsVisible) : IEvent;
public readonly record struct Meta_InventoryFusionEvent : IEvent;
public readonly record struct SetPetVisibilityEvent(bool IsVisible) : IEvent;
