namespace Embermoor.Core.Saves;

public readonly record struct SaveBackupEvent : IEvent;
public readonly record struct SaveDeserializationErrorEvent(string Message) : IEvent;
