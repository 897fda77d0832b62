using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Statistics;

namespace Embermoor.Meta.Achievements;

/// <summary>Manages the achievements, which count over the whole game. Claiming a tier moves an achievement on to its next tier.</summary>
public sealed class AchievementManager(
    IStateProvider state, ILog log, EventManager eventManager, CommonData definitions, StatisticsManager statistics,
    CurrencyManager currencies)
    : AchievementManagerBase<AchievementManagerState>(state, log, eventManager, statistics, currencies)
{
    private readonly AchievementData[] _records = [.. definitions.AchievementDatas.Where(record => record.CurrencyByRequirement.Count > 0)];
    private AchievementHolder[] _defined = [];

    /// <summary>Raised with the statistic of an achievement when one of its tiers was claimed.</summary>
    public event Action<GameStatistics>? OnComplete;

    /// <summary>The achievements in the definitions. Removed ones stay in the save, so that they don't pay again if they return.</summary>
    public override IReadOnlyList<AchievementHolder> GetAchievementsProgress() => _defined;

    public override string GetDescriptionKey(AchievementHolder holder) => GetLocalizationKey(holder.Achievement, holder.Parameter);

    public string GetLocalizationKey(GameStatistics statistic, IReadOnlyList<string> parameters)
    {
        if (FindRecord(statistic, parameters) is { } record)
            return record.LocalizationKey;

        Log.LogError($"Can not find localization key for {statistic}");
        return "";
    }

    public bool UpdateAchievement(GameStatistics statistic, IReadOnlyList<string> parameters, out AchievementHolder holder) =>
        TryGetNextAchievement(holder = GetCurrentAchievement(statistic, parameters));

    /// <summary>Moves an achievement on to its next tier. False if it has no further one.</summary>
    public bool TryGetNextAchievement(AchievementHolder holder)
    {
        if (FindNextTier(holder.Achievement, holder.Parameter, holder.RequiredAmount) is not { } tier)
            return false;

        (holder.IsRewardTaken, holder.RequiredAmount, holder.RewardAmount) = (false, tier.Key, tier.Value);
        MarkStateChanged();
        return true;
    }

    public bool HasNextAchievement(GameStatistics statistic, long requirement, IReadOnlyList<string>? parameters = null) =>
        FindNextTier(statistic, parameters ?? [], requirement) != null;

    public void OnCompleteAchievement(GameStatistics statistic) => OnComplete?.Invoke(statistic);

    public override void Dispose() => OnComplete = null;

    protected override void CreateNewState()
    {
        _state = new AchievementManagerState();
        InitializeAchievements();
    }

    protected override void InitializeAchievements()
    {
        _state.CurrentAchievementProgress = [.. _records.Select(CreateHolder)];
        _state.StartStatisticParamsData = new StartStatisticParams(Statistics);
        MarkStateChanged();
    }

    /// <summary>Adds achievements that an update has brought, and moves finished ones on to new tiers.</summary>
    protected override void OnStateLoaded()
    {
        _defined = [.. _records.Select(FindOrAddHolder).Distinct()];
        foreach (var holder in _defined.Where(holder => holder.IsRewardTaken))
            TryGetNextAchievement(holder);
    }

    protected override void OnClaimed(AchievementHolder holder)
    {
        TryGetNextAchievement(holder);
        OnCompleteAchievement(holder.Achievement);
    }

    private static AchievementHolder CreateHolder(AchievementData record) => new()
    {
        Index = record.Index,
        Achievement = record.GameStatistics,
        RequiredAmount = record.CurrencyByRequirement.GetAt(0).Key,
        RewardType = record.CurrencyType,
        RewardAmount = record.CurrencyByRequirement.GetAt(0).Value,
        Parameter = [.. record.Parameters],
    };

    private AchievementHolder FindOrAddHolder(AchievementData record)
    {
        var saved = _state.CurrentAchievementProgress;
        var known = saved.Find(holder => holder.Achievement == record.GameStatistics && holder.Parameter.SequenceEqual(record.Parameters));
        if (known != null)
            return known;

        saved.Add(CreateHolder(record));
        MarkStateChanged();
        return saved[^1];
    }

    private AchievementData? FindRecord(GameStatistics statistic, IReadOnlyList<string> parameters) =>
        FindBest(_records.Where(record => record.GameStatistics == statistic), record => record.Parameters, parameters);

    private KeyValuePair<long, long>? FindNextTier(GameStatistics statistic, IReadOnlyList<string> parameters, long requirement)
    {
        foreach (var tier in FindRecord(statistic, parameters)?.CurrencyByRequirement ?? [])
        {
            if (tier.Key > requirement)
                return tier;
        }

        return null;
    }
}

public sealed class AchievementManagerState : TrackingState, IAchievementManagerState
{
    public List<AchievementHolder> CurrentAchievementProgress { get; set; } = [];
    public StartStatisticParams StartStatisticParamsData { get; set; } = new();
}
