namespace Embermoor.Meta.LinearQuests;

public readonly record struct LinearQuestCompletedEvent(int Number) : IEvent;
