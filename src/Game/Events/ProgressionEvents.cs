/*
 * Reports progress in achievements, the battle pass, daily quests and daily rewards. Handlers run
 * inside the push, so a sender should update its state first if they are to read it. Many records
 * have no fields and only say that something changed, which leaves the handler to fetch the
 * details.
 */
using Embermoor.Meta.BattlePass.Seasons;

namespace Embermoor.Events;

/// <param name="AchieveName">As the player reads it.</param>
/// <param name="Level">The amount that this step asked for.</param>
public readonly record struct AchieveCompletedEvent(string AchieveName, long Level) : IEvent;

// Battle pass
public readonly record struct BattlePassExperienceChangedEvent : IEvent;
public readonly record struct BattlePassLevelGotEvent(int Level, bool IsPremiumSeason) : IEvent;
/// <summary>
/// The two flags are separate values; neither is derived from the other here.
/// </summary>
public readonly record struct BattlePassRewardReceivedEvent(IDefaultBattlePassReward Reward, bool IsFreeReward, bool IsPremium) : IEvent;
public readonly record struct BattlePassAdditionalRewardReceivedEvent(int RewardNumber) : IEvent;
public readonly record struct BattlePassUpgradeLevelBuyEvent : IEvent;
/// <summary>
/// Also able to report a failure, so handlers must check the flag before they unlock anything.
/// </summary>
public readonly record struct BattlePassPurchaseProcessedEvent(bool Successful) : IEvent;
public readonly record struct BattlePassStartedEvent : IEvent;
public readonly record struct BattlePassFinishedEvent : IEvent;

// Daily quests
public readonly record struct DailyQuestCompletedEvent(string QuestId, int Experience) : IEvent;
/// <summary>
/// Has the same fields as DailyQuestCompletedEvent; only the record type tells a quest that is
/// ready from one that is completed.
/// </summary>
public readonly record struct DailyQuestReadyForCompleteEvent(string QuestId, int Experience) : IEvent;
public readonly record struct DailyQuestTakenEvent(string QuestId) : IEvent;
public readonly record struct DailyQuestsReloadedEvent : IEvent;
public readonly record struct RewardForDailyQuestReadyForReceiveEvent : IEvent;
public readonly record struct RewardForDailyQuestReceivedEvent : IEvent;
public readonly record struct DailyQuestViewOpenedEvent : IEvent;
public readonly record struct DailyQuestViewHiddenEvent : IEvent;

// Daily rewards
public readonly record struct DailyRewardReceivedEvent(int DayCount, int DayNumber) : IEvent;
public readonly record struct DailyRewardsNewDayEvent : IEvent;
public readonly record struct DailyRewardsResetEvent : IEvent;
