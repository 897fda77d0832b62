using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;

namespace Embermoor.Meta.Statistics;

/// <summary>
/// Counts what the player has done: a total for each statistic, and a separate count for each of its parameters, such as the id of an
/// opened chest.
/// </summary>
[SetupOrder(9955)]
public sealed class StatisticsManager(
    IStateProvider state, ILog log, EventManager eventManager, TimeTool time, LazyDependency<ICurrentRun> run)
    : StateManager<StatisticsManagerState>(state, log, eventManager), IWaiting
{
    public const string IronChestId = "chest_1";
    public const string SteelChestId = "chest_2";
    public const string SteelChestX10Id = "chest_3";

    public StatisticsObserver StatisticsObserver { get; private set; } = null!;

    public static int GetHashKey(GameStatistics statistic, string? parameter) =>
        unchecked((int)statistic + HashHelper.ComputeHash(parameter ?? ""));

    /// <param name="parameter">Null for the total.</param>
    public int GetCount(GameStatistics statistic, string? parameter = null)
    {
        var key = GetHashKey(statistic, parameter);
        if (!_state.StatisticsData.TryGetValue(key, out var count))
            _state.StatisticsData[key] = count = statistic == GameStatistics.Level ? 1 : 0;

        return count;
    }

    /// <summary>
    /// How often a statistic was counted for any of these parameters, such as ids of chests. For an empty list, its total.
    /// </summary>
    public int GetSum(GameStatistics statistic, IReadOnlyList<string> parameters)
    {
        var sum = parameters.Count == 0 ? GetCount(statistic) : 0;
        for (var i = 0; i < parameters.Count; i++)
            sum += GetCount(statistic, parameters[i]);

        return sum;
    }

    /// <summary>
    /// Limits the time of the last log-in. It may lie up to a day ahead of the clock: if it were limited to now, moving the clock back and
    /// forth over midnight would count each time.
    /// </summary>
    public void LimitWaits() => _state.LastLogIn = time.Limit(_state.LastLogIn, Timestamp.FromHours(24));

    public string? GetLastKilledByEnemyId() => _state.LastKilledByEnemyId;

    protected override void CreateNewState()
    {
        _state = new StatisticsManagerState();
        foreach (var statistic in Enum.GetValues<GameStatistics>())
            GetCount(statistic);
    }

    protected override void OnStateLoaded()
    {
        StatisticsObserver = new StatisticsObserver(EventManager);
        StatisticsObserver.OnChange += Count;
        EventManager.SubscribeTo<StageLoadedEvent>(CountMissedLevels);
        CountLogIn();
    }

    /// <summary>
    /// Counts the hero levels that are missing in the statistics, as in an old save. Without them, quests that ask for a level could never
    /// be finished.
    /// </summary>
    private void CountMissedLevels(StageLoadedEvent e) =>
        StatisticsObserver.IncreaseLevelStatistic(GetCount(GameStatistics.Level), run.Value?.HeroLevel ?? 1, null);

    private void CountLogIn()
    {
        var now = time.GetTimestamp().ToDateTime();
        if (now <= _state.LastLogIn)
            return;

        if (now.Date > _state.LastLogIn.Date)
            Add(GameStatistics.LogIn, null, 1);

        _state.LastLogIn = now;
    }

    private void Count(GameStatistics statistic, string? parameter, int delta)
    {
        Add(statistic, null, delta);

        // An empty parameter has the key of the total.
        if (!string.IsNullOrEmpty(parameter))
            Add(statistic, parameter, delta);

        if (statistic == GameStatistics.KilledBy)
            _state.LastKilledByEnemyId = parameter;
    }

    private void Add(GameStatistics statistic, string? parameter, int delta) =>
        _state.StatisticsData[GetHashKey(statistic, parameter)] = GetCount(statistic, parameter) + delta;
}

public sealed class StatisticsManagerState : IState
{
    public string? LastKilledByEnemyId { get; set; }

    /// <summary>The counts of all statistics, by the keys that <see cref="StatisticsManager.GetHashKey"/> returns.</summary>
    public Dictionary<int, int> StatisticsData { get; } = [];

    /// <summary>When the player last logged in, in UTC.</summary>
    public DateTime LastLogIn { get; set; }
}
