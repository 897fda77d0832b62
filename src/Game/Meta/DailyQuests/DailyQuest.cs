using Embermoor.Meta.Tasks;
using Task = Embermoor.Meta.Tasks.Task;

namespace Embermoor.Meta.DailyQuests;

public interface IDailyQuest
{
    int Index { get; }
    bool IsCompleted { get; }
    bool IsRewardAvailable { get; }
    bool IsRewardTaken { get; }
    long RequiredAmount { get; }
    long CurrentAmount { get; }

    /// <summary>The key of the description text, which has a placeholder for the required amount.</summary>
    string Description { get; }
    int RewardExperience { get; }
    TaskType TaskType { get; }
    TaskGroup TaskGroup { get; }
}

public sealed class DailyQuest(DailyQuestState state, QuestData data, Task task) : IDailyQuest
{
    public DailyQuestState State => state;
    public Task Task => task;
    public string ID => state.Id;
    public int Index => state.Index;
    public bool IsCompleted => task.IsCompleted;
    public bool IsRewardAvailable => IsCompleted && !IsRewardTaken;
    public bool IsRewardTaken => state.IsRewardTaken;
    public long RequiredAmount => task.RequiredAmount;
    public long CurrentAmount => task.CurrentAmount;
    public string Description => data.Description;
    public int RewardExperience => state.Experience;
    public int AvailableRewardExperience => IsRewardAvailable ? RewardExperience : 0;
    public TaskType TaskType => task.TaskType;
    public TaskGroup TaskGroup => task.TaskGroup;
}
