using Embermoor.Meta.Achievements;
using Embermoor.Meta.Statistics;

namespace Embermoor.Modes.RecurringEvents;

/// <summary>The progress that the player had made when one occurrence of an event or a festival ended.</summary>
public sealed class PastSeason
{
    /// <summary>The start of the occurrence, in UTC, which identifies it.</summary>
    public DateTime Start { get; init; }

    public List<AchievementHolder> Challenges { get; init; } = [];
    public StartStatisticParams StartStatisticParamsData { get; init; } = new();

    // The following are used by recurring events only. A festival's currency and exchanger outlast the season.
    public Dictionary<string, ExchangeState> ExchangeAvailableCount { get; init; } = [];
    public long Currency { get; set; }
    public bool IsWatched { get; init; }
}

public interface IChallengeManagerState : IAchievementManagerState
{
    new List<AchievementHolder> CurrentAchievementProgress { get; set; }
    new StartStatisticParams StartStatisticParamsData { get; set; }

    /// <summary>The start of the current season, or of the last one if none is running.</summary>
    DateTime SeasonStart { get; set; }

    /// <summary>The progress in earlier seasons, latest last.</summary>
    List<PastSeason> PastSeasons { get; }
}
