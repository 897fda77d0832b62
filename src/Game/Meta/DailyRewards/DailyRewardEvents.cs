namespace Embermoor.Meta.DailyRewards;

public readonly record struct DailyRewardReceivedEvent(int DayCount, int DayNumber) : IEvent;
public readonly record struct DailyRewardsNewDayEvent : IEvent;
public readonly record struct DailyRewardsResetEvent : IEvent;
