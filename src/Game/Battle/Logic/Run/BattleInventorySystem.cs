using Embermoor.Meta.Alchemy;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Battle.Logic.Run;

public interface IInventorySystem
{
    IReadOnlyList<EquipmentData> Equipment { get; }
    IReadOnlyDictionary<MaterialData, int> Materials { get; }
    IReadOnlyList<ConsumablesData> Consumables { get; }
    IReadOnlyList<AlchemyRecipesData> AlchemyRecipes { get; }
    IReadOnlyDictionary<IInventoryItemData, int> AlchemyMaterials { get; }
}

/// <summary>The definitions of all items in the run's saved state. Items that are added here are not saved.</summary>
public sealed class BattleInventorySystem : IInventorySystem
{
    private readonly List<EquipmentData> _equipment;
    private readonly List<ConsumablesData> _consumables;
    private readonly Dictionary<MaterialData, int> _materials = [];
    private readonly Dictionary<IInventoryItemData, int> _alchemyMaterials = [];

    public BattleInventorySystem(BattleInventoryState state, ItemsManager items)
    {
        _equipment = [.. Known<EquipmentData>(state.Equipment, items)];
        _consumables = [.. Known<ConsumablesData>(state.Consumables, items)];
        AlchemyRecipes = [.. Known<AlchemyRecipesData>(state.AlchemyRecipes, items)];
        foreach (var material in Known<MaterialData>(state.Materials.Keys, items))
            AddMaterials(material, state.Materials[material.ID]);
        foreach (var material in Known<AlchemyMaterialsData>(state.AlchemyMaterials.Keys, items))
            AddAlchemyMaterials(material, state.AlchemyMaterials[material.ID]);
    }

    public IReadOnlyList<EquipmentData> Equipment => _equipment;
    public IReadOnlyDictionary<MaterialData, int> Materials => _materials;
    public IReadOnlyList<ConsumablesData> Consumables => _consumables;
    public IReadOnlyList<AlchemyRecipesData> AlchemyRecipes { get; }
    public IReadOnlyDictionary<IInventoryItemData, int> AlchemyMaterials => _alchemyMaterials;

    public void AddEquipment(EquipmentData equipment) => _equipment.Add(equipment);

    public void AddConsumable(ConsumablesData consumable) => _consumables.Add(consumable);

    public void AddMaterials(MaterialData material, int count) => _materials[material] = _materials.GetValueOrDefault(material) + count;

    public void AddAlchemyMaterials(AlchemyMaterialsData material, int count) =>
        _alchemyMaterials[material] = _alchemyMaterials.GetValueOrDefault(material) + count;

    /// <summary>Finds the definitions of saved item ids. Skips ids that an update has removed or given to another type of item.</summary>
    private static IEnumerable<T> Known<T>(IEnumerable<string> ids, ItemsManager items) => ids.Select(items.GetItemDataById).OfType<T>();
}
