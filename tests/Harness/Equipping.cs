using Embermoor.Meta.Inventory;

namespace Harness;

public static class Equipping
{
    /// <summary>Gives the hero a new item, and puts it on in place of what he wears there.</summary>
    public static void Wear(this GameCore game, string id, EquipmentPlace place, int level = 1)
    {
        var item = game.InventoryManager.AddEquipment(game.DefsManager.CommonData.Equipment[id], level);
        game.EquipmentManager.Unequip(place);
        game.EquipmentManager.Equip(game.InventoryManager.CreateEquipmentItemInfo(item), place);
    }
}
