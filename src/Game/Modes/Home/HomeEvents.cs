namespace Embermoor.Modes.Home;

public readonly record struct TeleportToBaseTriggeredEvent : IEvent;
