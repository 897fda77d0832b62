using Embermoor.Meta.Achievements;
using Embermoor.Meta.Statistics;

namespace Embermoor.Modes.RecurringEvents;

/// <summary>What the player had reached in an event or a festival when it was over.</summary>
public sealed class PastSeason
{
    /// <summary>The next season may have the same ids.</summary>
    public DateTime Start { get; init; }

    public List<AchievementHolder> Challenges { get; init; } = [];
    public StartStatisticParams StartStatisticParamsData { get; init; } = new();

    // The rest is an event's. A festival's currency and exchanger outlast it.
    public Dictionary<string, ExchangeState> ExchangeAvailableCount { get; init; } = [];
    public long Currency { get; set; }
    public bool IsWatched { get; init; }
}

public interface IChallengeManagerState : IAchievementManagerState
{
    new List<AchievementHolder> CurrentAchievementProgress { get; set; }
    new StartStatisticParams StartStatisticParamsData { get; set; }

    /// <summary>Of the running season, or of the last one.</summary>
    DateTime SeasonStart { get; set; }

    /// <summary>The latest last.</summary>
    List<PastSeason> PastSeasons { get; }
}
