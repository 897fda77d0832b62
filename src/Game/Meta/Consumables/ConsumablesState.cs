using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Consumables;

public sealed class ConsumablesManagerState : TrackingState
{
    public List<ConsumablesState> Collected { get; } = [];
}

/// <summary>The saved state of one potion that the player owns.</summary>
public sealed class ConsumablesState(string id) : IInventoryItemState
{
    public bool Equipped { get; set; }
    public bool InUse { get; set; }

    /// <summary>When the effect ends, as a timestamp in milliseconds; -1 before the potion is used.</summary>
    public long EffectFinishTime { get; set; } = -1;

    public ConsumablePlace Placement { get; set; }
    public string ID { get; } = id;

    /// <summary>Tells equal potions apart. It isn't saved, and changes at every start of the game.</summary>
    public string UniqueID { get; } = Guid.NewGuid().ToString();
}

public sealed class ConsumableItemInfo(ConsumablesData data, ConsumablesState state) : InventoryItemInfo(data, state)
{
    public new ConsumablesData Data { get; } = data;
    public new ConsumablesState State { get; } = state;
}
