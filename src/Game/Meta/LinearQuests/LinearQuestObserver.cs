using Embermoor.Meta.Statistics;

namespace Embermoor.Meta.LinearQuests;

/// <summary>Counts the progress of the current quest, from the statistic that the quest is about, and raises events for it.</summary>
public sealed class LinearQuestObserver
{
    private readonly StatisticsManager _statistics;
    private LinearQuestData? _quest;
    private int _countAtStart;
    private bool _isPastLevel;

    public LinearQuestObserver(StatisticsManager statistics)
    {
        _statistics = statistics;
        statistics.StatisticsObserver.OnChange += OnChange;
    }

    public event Action<LinearQuestData>? OnChangeQuest;
    public event Action<int>? OnChangeProgress;
    public event Action? OnComplete;

    public int Progress { get; private set; }
    public bool HasObservedQuest => _quest != null;
    public bool IsFinished => _quest != null && (Progress >= _quest.Requirement || _isPastLevel);

    /// <summary>The hero level that finishes the quest, whatever its progress.</summary>
    public long LastLevel { get; private set; } = long.MaxValue;

    /// <summary>Whether only the hero's level has finished the quest, so that the player wonders why.</summary>
    public bool IsOutgrown => IsFinished && Progress < _quest!.Requirement;

    /// <param name="quest">Null to observe none.</param>
    /// <param name="startProgress">The progress that was saved in an earlier session.</param>
    /// <param name="lastLevel">The <see cref="LastLevel"/>.</param>
    public void LookOn(LinearQuestData? quest, int startProgress, long lastLevel = long.MaxValue)
    {
        (_quest, LastLevel, _isPastLevel) = (quest, lastLevel, false);
        if (quest == null)
            return;

        var count = GetProgressForQuest(quest);
        _countAtStart = quest.IsPermanent ? 0 : count - startProgress;
        Progress = count - _countAtStart;
        OnChangeQuest?.Invoke(quest);
        UpdateProgression();
    }

    public int GetProgressForQuest(LinearQuestData quest) => _statistics.GetSum(quest.GameStatistic, quest.Parameter);

    public void UpdateProgression()
    {
        if (_quest == null)
            return;

        Progress = GetProgressForQuest(_quest) - _countAtStart;
        _isPastLevel = _statistics.GetCount(GameStatistics.Level) >= LastLevel;
        OnChangeProgress?.Invoke(Progress);
        if (IsFinished)
            OnComplete?.Invoke();
    }

    private void OnChange(GameStatistics statistic, string? parameter, int amount)
    {
        var counts = _quest?.GameStatistic == statistic && (_quest.Parameter.Count == 0 || _quest.Parameter.Contains(parameter));
        if (!IsFinished && (counts || statistic == GameStatistics.Level))
            UpdateProgression();
    }
}
