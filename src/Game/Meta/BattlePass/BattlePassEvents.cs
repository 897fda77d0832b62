using Embermoor.Meta.BattlePass.Seasons;

namespace Embermoor.Meta.BattlePass;

public readonly record struct BattlePassExperienceChangedEvent : IEvent;
public readonly record struct BattlePassLevelGotEvent(int Level, bool IsPremiumSeason) : IEvent;
public readonly record struct BattlePassRewardReceivedEvent(IDefaultBattlePassReward Reward, bool IsFreeReward, bool IsPremium) : IEvent;
public readonly record struct BattlePassAdditionalRewardReceivedEvent(int RewardNumber) : IEvent;
public readonly record struct BattlePassUpgradeLevelBuyEvent : IEvent;
public readonly record struct BattlePassPurchaseProcessedEvent(bool Successful) : IEvent;
public readonly record struct BattlePassStartedEvent : IEvent;
public readonly record struct BattlePassFinishedEvent : IEvent;
