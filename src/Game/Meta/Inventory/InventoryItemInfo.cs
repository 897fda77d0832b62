using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Meta.Inventory;

/// <summary>An item that the player owns, with its definition and its saved state.</summary>
public class InventoryItemInfo(IInventoryItemData data, IInventoryItemState state)
{
    public IInventoryItemData Data { get; } = data;
    public IInventoryItemState State { get; } = state;
}

public sealed class EquipmentItemInfo(EquipmentData data, EquipmentState state) : InventoryItemInfo(data, state)
{
    public new EquipmentData Data { get; } = data;
    public new EquipmentState State { get; } = state;
}

public sealed class MaterialItemInfo(MaterialData data, MaterialState state) : InventoryItemInfo(data, state)
{
    public new MaterialData Data { get; } = data;
    public new MaterialState State { get; } = state;
}
