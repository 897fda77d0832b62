using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;

namespace Harness.Saves;

/// <summary>A hero with most places filled, and three equal rings for the smith.</summary>
internal sealed class WornEquipmentPreset : ISavePreset
{
    public const string FusableId = "ember_ring_uncommon";

    public void Apply(GameCore game, SaveAge age)
    {
        Wear("iron_breastplate_epic", 11, EquipmentPlace.Armor);
        Wear(FusableId, 7, EquipmentPlace.RingLeft);
        Wear("fortune_ring_rare", 4, EquipmentPlace.RingRight);
        Wear("tawny_owl_rare", 6, EquipmentPlace.PetLeft);
        Add(FusableId, 1);
        Add(FusableId, 2);

        void Wear(string id, int level, EquipmentPlace place) => game.EquipmentManager.Equip(Add(id, level), place);

        EquipmentItemInfo Add(string id, int level) => game.InventoryManager.CreateEquipmentItemInfo(
            game.InventoryManager.AddEquipment((EquipmentData)game.ItemsManager.InventoryItemsData[id], level));
    }
}
