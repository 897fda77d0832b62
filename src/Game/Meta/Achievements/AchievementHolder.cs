using Embermoor.Meta.Economy;
using Embermoor.Meta.Statistics;

namespace Embermoor.Meta.Achievements;

/// <summary>The saved tier of one achievement, or one challenge of a festival or a recurring event.</summary>
public class AchievementHolder
{
    public AchievementHolder() { }

    /// <summary>Without the marks of progress.</summary>
    public AchievementHolder(AchievementHolder other)
    {
        (Id, Index, Achievement, Parameter) = (other.Id, other.Index, other.Achievement, other.Parameter);
        (RequiredAmount, IsRewardTaken) = (other.RequiredAmount, other.IsRewardTaken);
        (RewardType, RewardAmount) = (other.RewardType, other.RewardAmount);
    }

    /// <summary>Only challenges have one.</summary>
    public string? Id { get; set; }
    public int Index { get; set; }
    public GameStatistics Achievement { get; set; }
    public long RequiredAmount { get; set; }

    /// <summary>Set only on the copies that a list shows.</summary>
    public bool IsRewardAvailable { get; set; }
    public bool IsRewardTaken { get; set; }
    public CurrencyType RewardType { get; set; }
    public long RewardAmount { get; set; }
    public List<string> Parameter { get; set; } = [];

    // Recurring events note here what they have announced.
    public bool IsTaskStarted { get; set; }
    public bool IsTaskCompleted { get; set; }

    public bool ContainsParameter(string parameter) => Parameter.Contains(parameter);
}

public interface IAchievementManagerState : IState
{
    List<AchievementHolder> CurrentAchievementProgress { get; }
    StartStatisticParams StartStatisticParamsData { get; }
}
