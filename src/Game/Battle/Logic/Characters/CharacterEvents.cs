namespace Embermoor.Battle.Logic.Characters;

public readonly record struct AttackRangeUpgradedEvent : IEvent;
public readonly record struct MoveSpeedChangedEvent(float Speed) : IEvent;
public readonly record struct ReloadCharacterEvent : IEvent;
public readonly record struct TaroCardMatchedWithEquipmentEvent(string Id, IReadOnlyList<string> EquipmentIds) : IEvent;
