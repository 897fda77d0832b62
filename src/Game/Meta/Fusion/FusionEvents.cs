namespace Embermoor.Meta.Fusion;

public readonly record struct ItemMergedEvent : IEvent;

/// <param name="ItemID">With the ending for the rarity.</param>
public readonly record struct CraftFusedEvent(string ItemID) : IEvent;

public readonly record struct Meta_InventoryFusionEvent : IEvent;
