namespace Embermoor.Modes.Gates;

public readonly record struct BattleRequireLevelWindowEvent(bool Active, int RequireLevel) : IEvent;
public readonly record struct OpenGateEvent(string Name) : IEvent;
