using Embermoor.Meta.Economy;
using Embermoor.Meta.Statistics;

namespace Embermoor.Meta.Achievements;

/// <summary>
/// The saved progress of a goal: an achievement with its current tier, or a challenge of a festival or a recurring event.
/// </summary>
public sealed class AchievementHolder
{
    /// <summary>The id of the challenge; null if this is an achievement.</summary>
    public string? Id { get; set; }
    public int Index { get; set; }
    public GameStatistics Achievement { get; set; }
    public long RequiredAmount { get; set; }
    public bool IsRewardTaken { get; set; }
    public CurrencyType RewardType { get; set; }
    public long RewardAmount { get; set; }
    public List<string> Parameter { get; set; } = [];

    // Set by recurring events, so that the start and the end of a challenge are each reported once.
    public bool IsTaskStarted { get; set; }
    public bool IsTaskCompleted { get; set; }

    public bool ContainsParameter(string parameter) => Parameter.Contains(parameter);
}

public interface IAchievementManagerState : IState
{
    List<AchievementHolder> CurrentAchievementProgress { get; }
    StartStatisticParams StartStatisticParamsData { get; }
}
