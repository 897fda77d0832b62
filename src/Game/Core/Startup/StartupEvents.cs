namespace Embermoor.Core.Startup;

public readonly record struct GameStartedEvent : IEvent;
public readonly record struct GameCorePauseEvent(bool IsPause) : IEvent;
