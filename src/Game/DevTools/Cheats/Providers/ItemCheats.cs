/*
 * Two rows give items: one any item from the game's list, the other only consumables. Consumables
 * are kept by their own manager and the rest by the inventory, so Add has to look up the kind
 * first.
 */
using Embermoor.Core.Startup;
using Embermoor.Meta.Inventory;

namespace Embermoor.DevTools.Cheats.Providers;

public sealed class DebugInventoryProvider() : CheatProvider(CheatPage.Items, "Inventory", "Materials come by the 500")
{
    private const int MaterialsCountSingle = 500;

    public override void Build(CheatRow row)
    {
        var item = row.AddDropdown(Game.Cheat_GetItems());
        row.AddButton("Add", () => Add(item()));
        // Leaves the whole job to the game's own method and doesn't go through Add below.
        row.AddButton("Add all", () => Game.Cheat_AddAllItems());
    }

    private static void Add(string id)
    {
        // The ID must be a key of InventoryItemsData.
        var kind = Game.ItemsManager.InventoryItemsData[id].LootKind;
        // A material becomes one item with a count of 500, and other kinds a count of 1.
        if (kind == LootType.Consumable)
            Game.ConsumablesStateManager.Add(id);
        else
            Game.InventoryManager.AddItem(new InventoryItem(id, kind == LootType.Material ? MaterialsCountSingle : 1), invokeSave: true);
    }
}

public sealed class DebugConsumablesProvider() : CheatProvider(CheatPage.Items, "Potions", "One of a kind for each press")
{
    public override void Build(CheatRow row)
    {
        var ids = Game.ConsumablesStateManager.ConsumablesData.Select(potion => potion.ID).ToList();
        var potion = row.AddDropdown(ids);
        row.AddButton("Get", () => Game.ConsumablesStateManager.Add(potion()));
        row.AddButton("Get all", () => ids.ForEach(Game.ConsumablesStateManager.Add));
    }
}
