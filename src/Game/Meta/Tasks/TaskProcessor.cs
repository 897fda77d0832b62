using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Meta.DailyQuests;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Fusion;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Mercenaries;
using Embermoor.Meta.Roulette;
using Embermoor.Meta.Shop;
using Embermoor.Meta.StatSellers;
using Embermoor.Modes.Home;
using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Meta.Tasks;

public interface ITaskProcessorListener
{
    /// <summary>Called when a task is complete, and again at every further event that the task counts.</summary>
    void OnTaskCompleted(Task task);

    void OnTasksHasChanges();
}

/// <summary>Turns the game's events into progress of tasks.</summary>
public sealed class TaskProcessor : IDisposable
{
    private readonly EventManager _events;
    private readonly ITaskProcessorListener _listener;
    private readonly List<Task> _tasks = [];
    private Action? _unsubscribe;

    public TaskProcessor(EventManager eventManager, ITaskProcessorListener listener)
    {
        (_events, _listener) = (eventManager, listener);
        On<UpgradeStatButtonTriggeredEvent>(OnStatChosen);
        On<MercenaryCollectedEvent>(_ => IncreaseAmount(TaskType.MercenaryRewardCollected, 1));
        On<StatsUpgradedEvent>(e => IncreaseAmount(TaskType.StatUpgraded, 1, e.Type.ToString()));
        On<AdsWatchedEvent>(_ => IncreaseAmount(TaskType.AdWatched, 1));
        On<DailyQuestCompletedEvent>(_ => IncreaseAmount(TaskType.DailyQuestCompleted, 1));
        On<TeleportToBaseTriggeredEvent>(_ => IncreaseAmount(TaskType.TeleportToBase, 1));
        On<RouletteRolledEvent>(_ => IncreaseAmount(TaskType.RouletteRolled, 1));
        On<MercenaryUpgradedEvent>(_ => IncreaseAmount(TaskType.MercenaryUpgrade, 1));
        On<CurrencySpentEvent>(OnCurrencySpent);
        On<LevelChangedEvent>(_ => IncreaseAmount(TaskType.LevelUp, 1));
        On<ChestOpenedEvent>(e => IncreaseAmount(TaskType.OpenChest, 1, e.ChestId));
        On<BoughtHardInStoreEvent>(e => IncreaseAmount(TaskType.BuyInStore, 1, e.Kind.ToString()));
        On<ItemUpgradedEvent>(_ => IncreaseAmount(TaskType.UpgradeItem, 1));
        On<ItemDeconstructedEvent>(_ => IncreaseAmount(TaskType.DeconstructItem, 1));
        On<ItemMergedEvent>(_ => IncreaseAmount(TaskType.MergeItem, 1));
        On<MonsterKilledEvent>(e => IncreaseAmount(e.IsBoss ? TaskType.KillBoss : TaskType.KillMonster, 1));
    }

    public void AddTask(Task? task)
    {
        if (task != null && !_tasks.Contains(task))
            _tasks.Add(task);
    }

    public void ClearTasks() => _tasks.Clear();
    public void CheckOpenGame() => IncreaseAmount(TaskType.OpenGame, 1);

    /// <param name="parameter">If it is set, only tasks that list it make progress.</param>
    public void IncreaseAmount(TaskType type, long amount, string? parameter = null)
    {
        var hasChanges = false;
        for (var i = 0; i < _tasks.Count; i++)
        {
            var task = _tasks[i];
            if (task.TaskType != type || (parameter != null && !task.ContainsParameter(parameter)))
                continue;

            hasChanges = true;
            task.IncreaseAmount(amount);
            if (task.IsCompleted)
                _listener.OnTaskCompleted(task);
        }

        if (hasChanges)
            _listener.OnTasksHasChanges();
    }

    public void Dispose()
    {
        _unsubscribe?.Invoke();
        _unsubscribe = null;
    }

    private void On<T>(Action<T> handler) where T : struct, IEvent
    {
        _events.SubscribeTo(handler);
        _unsubscribe += () => _events.UnSubscribeFrom(handler);
    }

    private void OnStatChosen(UpgradeStatButtonTriggeredEvent e)
    {
        if (e.Source == UpgradeStatsSource.Engineer)
            IncreaseAmount(TaskType.EngineerStatUpgraded, 1);
    }

    private void OnCurrencySpent(CurrencySpentEvent e)
    {
        if (e.Type == CurrencyType.Hard)
            IncreaseAmount(TaskType.SpendHard, e.Amount);
        else if (e.Type == CurrencyType.HeroProgress)
            IncreaseAmount(TaskType.SpendSouls, e.Amount);
    }
}
