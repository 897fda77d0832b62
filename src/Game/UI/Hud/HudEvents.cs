namespace Embermoor.UI.Hud;

public readonly record struct TopHudChangeStateRequestedEvent(bool IsActive) : IEvent;
