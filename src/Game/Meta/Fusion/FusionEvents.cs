namespace Embermoor.Meta.Fusion;

public readonly record struct ItemMergedEvent : IEvent;

/// <param name="ItemID">The full id of the new item, with its rarity at the end.</param>
public readonly record struct CraftFusedEvent(string ItemID) : IEvent;

public readonly record struct Meta_InventoryFusionEvent : IEvent;
