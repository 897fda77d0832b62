using Embermoor.Meta.Economy;

namespace Embermoor.Meta.Inventory;

public readonly record struct LootCollectedEvent(string InventoryItemId, int Count = 1) : IEvent;
public readonly record struct ItemDroppedEvent(string ItemID, int Count, string Rarity, string Type, LootDropSource DropSource) : IEvent;
public readonly record struct AmuletTrophyCollectedEvent(string Id, string Type) : IEvent;

// Equipment. An ItemID is without the rarity at its end; an Id is complete.
public readonly record struct EquipmentAddedEvent(Rarity Rarity) : IEvent;
public readonly record struct ItemEquippedEvent(string ItemID, string Rarity, string Type, int Level) : IEvent;
public readonly record struct AmuletTrophyEquippedEvent(string Id, string Type) : IEvent;
public readonly record struct ItemUpgradedEvent(string ItemID, int UpgradeLevel, string Rarity, string Type) : IEvent;
public readonly record struct ItemDismantledEvent(string ItemID, string Rarity, string Type) : IEvent;
public readonly record struct ItemDeconstructedEvent : IEvent;

// The window
public readonly record struct ShopEquipmentInfoViewEvent(IInventoryItemData InventoryData) : IEvent;
public readonly record struct Meta_InventoryCameraEvent(bool Active) : IEvent;
