using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Inventory;

/// <summary>A scroll: it upgrades equipment of one type.</summary>
[SheetPageRef("Materials")]
public sealed class MaterialData : Entity, IInventoryItemData
{
    public required string Name { get; init; }
    public string Description { get; init; } = "";
    public string Icon { get; init; } = "";
    public EquipmentType Target { get; init; } = EquipmentType.None;

    [JsonIgnore]
    public bool IsStackable => true;

    [JsonIgnore]
    public LootType LootKind => LootType.Material;

    [JsonIgnore]
    public bool IsDismantlable => false;
}

[SheetPageRef("RandomItems")]
public sealed class RandomItemsData : Entity, IRandomItemData
{
    public string Icon { get; init; } = "";

    [JsonProperty("is_material")]
    public bool IsMaterial { get; init; }

    public required IReadOnlyDictionary<string, float> Items { get; init; }
}
