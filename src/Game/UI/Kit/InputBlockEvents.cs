namespace Embermoor.UI.Kit;

public readonly record struct BlockEventSystemEvent : IEvent;
public readonly record struct UnblockEventSystemEvent : IEvent;
