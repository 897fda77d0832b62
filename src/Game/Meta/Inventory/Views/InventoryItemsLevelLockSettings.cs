using Embermoor.Engine;

namespace Embermoor.Meta.Inventory.Views;

/// <summary>Which kinds of items stay locked until the player has a certain level.</summary>
public sealed class InventoryItemsLevelLockSettings : Asset
{
    private static readonly InventoryItemsLockSettings None = new();

    public List<InventoryItemsLockSettings> Settings { get; set; } = [];

    /// <summary>Finds the lock for this kind of item. Without a row, the key is empty and nothing is locked.</summary>
    public InventoryItemsLockSettings GetItem(EquipmentType equipmentType, LootType lootType) =>
        Settings.Find(row => row.EquipmentType == equipmentType && row.LootType == lootType) ?? None;

    public InventoryItemsLockSettings GetItem(EquipmentType equipmentType) =>
        Settings.Find(row => row.EquipmentType == equipmentType) ?? None;
}

[Content]
public sealed class InventoryItemsLockSettings
{
    /// <summary>The key of the row in <c>unlockUIButtons</c> whose level unlocks these items, such as "taro_card_deck".</summary>
    public string LockLevelKey { get; set; } = "";
    public LootType LootType { get; set; }
    public EquipmentType EquipmentType { get; set; }
}
