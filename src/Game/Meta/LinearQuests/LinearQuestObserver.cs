using Embermoor.Meta.Statistics;

namespace Embermoor.Meta.LinearQuests;

/// <summary>Counts the progress of the current quest, from the statistic that the quest is about, and raises events for it.</summary>
public sealed class LinearQuestObserver
{
    private readonly StatisticsManager _statistics;
    private LinearQuestData? _quest;
    private int _countAtStart;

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
    public bool IsFinished => _quest != null && Progress >= _quest.Requirement;

    /// <param name="quest">Null to observe none.</param>
    /// <param name="startProgress">The progress that was saved in an earlier session.</param>
    public void LookOn(LinearQuestData? quest, int startProgress)
    {
        _quest = quest;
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
        OnChangeProgress?.Invoke(Progress);
        if (IsFinished)
            OnComplete?.Invoke();
    }

    private void OnChange(GameStatistics statistic, string? parameter, int amount)
    {
        if (_quest?.GameStatistic == statistic && !IsFinished && (_quest.Parameter.Count == 0 || _quest.Parameter.Contains(parameter)))
            UpdateProgression();
    }
}
