namespace Embermoor.Meta.DailyQuests;

public readonly record struct DailyQuestCompletedEvent(string QuestId, int Experience) : IEvent;
public readonly record struct DailyQuestReadyForCompleteEvent(string QuestId, int Experience) : IEvent;
public readonly record struct DailyQuestTakenEvent(string QuestId) : IEvent;
public readonly record struct DailyQuestsReloadedEvent : IEvent;
public readonly record struct RewardForDailyQuestReadyForReceiveEvent : IEvent;
public readonly record struct RewardForDailyQuestReceivedEvent : IEvent;
public readonly record struct DailyQuestViewOpenedEvent : IEvent;
public readonly record struct DailyQuestViewHiddenEvent : IEvent;
