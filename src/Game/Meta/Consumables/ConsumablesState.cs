using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Consumables;

public sealed class ConsumablesManagerState : TrackingState
{
    public List<ConsumablesState> Collected { get; } = [];
}

/// <summary>One owned potion.</summary>
public sealed class ConsumablesState(string id) : IInventoryItemState
{
    public bool Equipped { get; set; }
    public bool InUse { get; set; }

    /// <summary>In milliseconds; -1 before it is used.</summary>
    public long EffectFinishTime { get; set; } = -1;

    public ConsumablePlace Placement { get; set; }
    public string ID { get; } = id;

    /// <summary>New at every start of the game.</summary>
    public string UniqueID { get; } = Guid.NewGuid().ToString();
}

public sealed class ConsumableItemInfo(ConsumablesData data, ConsumablesState state) : InventoryItemInfo(data, state)
{
    public new ConsumablesData Data { get; } = data;
    public new ConsumablesState State { get; } = state;
}
