namespace Embermoor.Meta.Inventory;

public interface IInventoryItemState
{
    string ID { get; }
}

public interface IEquipmentState
{
    int Level { get; }
}

public interface IMaterialState
{
    int Quantity { get; }
}

public sealed class InventoryState : TrackingState
{
    public Dictionary<string, MaterialState> Materials { get; } = [];

    /// <summary>The owned pieces, in the order in which the player got them.</summary>
    public List<EquipmentState> Equipment { get; } = [];

    /// <summary>False in saves of earlier versions, in which it took two or three levels to gain what one brings now.</summary>
    public bool HasLargeLevels { get; set; }
}

/// <summary>One owned piece of equipment.</summary>
public sealed class EquipmentState : IEquipmentState, IInventoryItemState
{
    public bool IsEquiped { get; set; }
    public int Level { get; set; } = 1;
    public Rarity Rarity { get; init; }
    public bool IsNew { get; set; } = true;
    public required string ID { get; init; }
    public string UniqueID { get; init; } = Guid.NewGuid().ToString();
}

public sealed class MaterialState : IMaterialState, IInventoryItemState
{
    public int Quantity { get; set; }
    public required string ID { get; init; }
}

/// <param name="Value">The level of a piece of equipment, the count of a material.</param>
public sealed record InventoryItem(string Id, int Value);
