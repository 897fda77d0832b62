namespace Embermoor.Meta.Tasks;

/// <summary>The progress of one task, such as killing 50 monsters. Counts from 0 up to the required amount.</summary>
public sealed class Task
{
    private readonly TaskData _data;
    private readonly TaskState _state;

    public Task(TaskData taskData, TaskState taskState)
    {
        (_data, _state) = (taskData, taskState);
        taskState.Id = taskData.ID;
    }

    public TaskType TaskType => _data.TaskType;
    public TaskGroup TaskGroup => _data.TaskGroup;
    public long RequiredAmount => _data.Amount;
    public long CurrentAmount => _state.Amount;
    public bool IsCompleted => CurrentAmount >= RequiredAmount;

    public void IncreaseAmount(long amount) => _state.Amount = Math.Max(0, Math.Min(CurrentAmount + amount, RequiredAmount));
    public bool ContainsParameter(string parameter) => _data.Parameters.Contains(parameter);
}
