namespace Embermoor.Meta.Merchants;

public readonly record struct ShopBoughtEvent(string Type) : IEvent;
public readonly record struct ShopNpcSummonedEvent(string NpcID) : IEvent;
