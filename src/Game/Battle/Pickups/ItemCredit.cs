using Embermoor.Core.Startup;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Battle.Pickups;

/// <summary>Adds an item that fell to the manager that keeps its kind of items.</summary>
public static class ItemCredit
{
    public static void Add(GameCore core, InventoryItem item, Action? onCredited = null)
    {
        // First, since adding the item may save.
        onCredited?.Invoke();
        var data = core.ItemsManager.GetItemDataById(item.Id);
        switch (data?.LootKind)
        {
            case LootType.AlchemyRecipe:
                core.AlchemyStateManager.CollectRecipe(data.ID, RewardAcquiringSource.Drop);
                break;
            case LootType.AlchemyMaterial:
                core.AlchemyStateManager.AddMaterial(data.ID, item.Value);
                break;
            case LootType.Consumable:
                core.ConsumablesStateManager.Add(data.ID);
                break;
            case LootType.Material or LootType.Equipment:
                // For a piece of equipment, the count is its level. Tarot cards are also added that many times.
                var times = data is EquipmentData { Kind: EquipmentType.Taro } ? item.Value : 1;
                for (var i = 0; i < times; i++)
                    core.InventoryManager.AddItem(new InventoryItem(data.ID, item.Value), invokeSave: true);
                break;
        }
    }
}
