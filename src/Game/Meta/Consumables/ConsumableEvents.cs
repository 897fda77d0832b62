namespace Embermoor.Meta.Consumables;

public readonly record struct ConsumableMenuOpenedEvent(IReadOnlyList<ConsumableItemInfo> EquippedItems) : IEvent;
public readonly record struct ConsumableUsedEvent(string ID, ConsumableType Type, string EffectType) : IEvent;

public readonly record struct ConsumableEquippedEvent(
    string ID, ConsumableType Type, string EffectType, ConsumablePlace Placement) : IEvent;
