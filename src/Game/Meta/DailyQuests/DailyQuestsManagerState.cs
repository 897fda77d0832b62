using Embermoor.Meta.Tasks;

namespace Embermoor.Meta.DailyQuests;

/// <summary>The status of a milestone chest. Closed: the player has too few points. Opened: the reward can be claimed.</summary>
public enum RewardStatus : byte { Closed, Opened, Collected }

public sealed class DailyQuestsManagerState : TrackingState
{
    /// <summary>When the quests are next replaced by new ones, in milliseconds since 1970.</summary>
    public long NextRestartDate { get; set; } = -1;
    public List<DailyQuestState> QuestStates { get; } = [];
    public DailyQuestProgressState ProgressState { get; } = new();
}

public sealed class DailyQuestState
{
    public string Id { get; set; } = "";
    public int Index { get; set; }
    public int Experience { get; set; }
    public bool IsRewardTaken { get; set; }
    public TaskState? TaskState { get; set; }
}

public sealed class DailyQuestProgressState
{
    public int Experience { get; set; }
    public List<ProgressRewardState> RewardStates { get; } = [];
}

public sealed class ProgressRewardState
{
    public string Id { get; set; } = "";
    public RewardStatus Status { get; set; }
}
