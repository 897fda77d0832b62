using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;

namespace Harness.Saves;

/// <summary>Some of every material, and equipment of all kinds and rarities.</summary>
internal sealed class InventoryPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age)
    {
        var items = game.ItemsManager.InventoryItemsData.Values.OrderBy(item => item.ID, StringComparer.Ordinal).ToList();
        foreach (var material in items.OfType<MaterialData>())
            game.InventoryManager.AddMaterials(material.ID, age == SaveAge.Late ? 250 : 12);

        var equipment = items.OfType<EquipmentData>().Where(item => item.Kind != EquipmentType.Taro).ToList();
        var count = age == SaveAge.Late ? 90 : 30;
        for (var i = 0; i < count; i++)
            game.InventoryManager.AddEquipment(equipment[i * equipment.Count / count], level: 1);
    }
}
