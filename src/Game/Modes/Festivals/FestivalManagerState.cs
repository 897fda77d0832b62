using Embermoor.Meta.Achievements;
using Embermoor.Meta.DailyQuests;
using Embermoor.Meta.Statistics;
using Embermoor.Modes.RecurringEvents;

namespace Embermoor.Modes.Festivals;

public sealed class FestivalManagerState : TrackingState, IChallengeManagerState
{
    public List<AchievementHolder> CurrentAchievementProgress { get; set; } = [];
    public Dictionary<string, ExchangeState> ExchangesMap { get; } = [];
    public bool IsActive { get; set; }
    public int MilestoneProgress { get; set; }
    public Dictionary<string, MilestoneRewardState> MilestoneRewardsMap { get; } = [];
    public StartStatisticParams StartStatisticParamsData { get; set; } = new();
    public DateTime SeasonStart { get; set; }
    public List<PastSeason> PastSeasons { get; } = [];
}

public sealed class MilestoneRewardState
{
    public string Id { get; init; } = "";
    public Dictionary<string, int> Reward { get; init; } = [];
    public RewardStatus Status { get; set; }
    public int RequiredExperience { get; init; }
}
