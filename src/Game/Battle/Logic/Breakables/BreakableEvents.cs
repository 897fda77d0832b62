namespace Embermoor.Battle.Logic.Breakables;

public readonly record struct BreakableObjectDestroyedEvent(string BreakableObjectId) : IEvent;
