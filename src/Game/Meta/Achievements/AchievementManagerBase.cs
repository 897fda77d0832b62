using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Statistics;

namespace Embermoor.Meta.Achievements;

/// <summary>
/// Base class for goals that pay a currency: achievements and the challenges of events. Each goal is an amount of a statistic, such as
/// killed enemies, counted from a saved snapshot of the statistics.
/// </summary>
public abstract class AchievementManagerBase<T>(
    IStateProvider state, ILog log, EventManager eventManager, StatisticsManager statistics, CurrencyManager currencies)
    : StateManager<T>(state, log, eventManager), IAchievementList where T : class, IAchievementManagerState
{
    private const string Source = "achievements";

    /// <summary>Whether any reward can be claimed. Allocates nothing, since badges ask at every kill.</summary>
    public bool HasRewardToClaim
    {
        get
        {
            var holders = GetAchievementsProgress();
            for (var i = 0; i < holders.Count; i++)
            {
                if (CanClaim(holders[i]))
                    return true;
            }

            return false;
        }
    }

    protected StatisticsManager Statistics { get; } = statistics;

    public virtual IReadOnlyList<AchievementHolder> GetAchievementsProgress() => _state.CurrentAchievementProgress;

    public abstract string GetDescriptionKey(AchievementHolder holder);

    /// <summary>Finds the achievement with exactly these parameters, or else the first whose parameters include all of them.</summary>
    public AchievementHolder GetCurrentAchievement(GameStatistics statistic, IReadOnlyList<string> parameters) =>
        FindBest(GetAchievementsProgress().Where(holder => holder.Achievement == statistic), holder => holder.Parameter, parameters)
        ?? throw new InvalidOperationException($"Can not find achievement for {statistic}");

    public AchievementHolder GetCurrentAchievement(string id) => GetAchievementsProgress().FirstOrDefault(holder => holder.Id == id)
        ?? throw new InvalidOperationException($"Can not find achievement with id {id}");

    /// <summary>
    /// How much a statistic has grown since the moment from which these goals count (see <see cref="StartStatisticParams"/>).
    /// </summary>
    public virtual int GetCurrentStatisticAmount(GameStatistics statistic, IReadOnlyList<string>? parameters) =>
        (parameters == null ? 0 : Statistics.GetSum(statistic, parameters))
        - _state.StartStatisticParamsData.GetStartValue(statistic, parameters ?? []);

    /// <summary>Marks the achievement as claimed, without paying the reward.</summary>
    public virtual void CompleteAchievement(GameStatistics statistic, IReadOnlyList<string> parameters) =>
        Complete(GetCurrentAchievement(statistic, parameters));

    public void CompleteAchievement(string id) => Complete(GetCurrentAchievement(id));

    /// <summary>Whether the goal is reached and not claimed yet. False for a challenge whose event has ended since it was shown.</summary>
    public virtual bool CanClaim(AchievementHolder holder) => IsWaiting(holder) && GetAchievementsProgress().Contains(holder);

    public bool TryClaim(AchievementHolder holder, string description)
    {
        if (!CanClaim(holder))
            return false;

        StateProvider.SaveTogether(() =>
        {
            Complete(holder);
            currencies.AddCurrencyAmount(holder.RewardType, holder.RewardAmount, new CurrencyChanged(Source));
            PushEvent(new AchieveCompletedEvent(description, holder.RequiredAmount));
            OnClaimed(holder);
        });
        return true;
    }

    /// <summary>Fills the list of achievements, and saves the statistics from which their progress counts.</summary>
    protected abstract void InitializeAchievements();

    /// <summary>
    /// Called after the reward was paid and the holder marked as claimed. Changes made here are saved together with the payment.
    /// </summary>
    protected abstract void OnClaimed(AchievementHolder holder);

    protected static TItem? FindBest<TItem>(
        IEnumerable<TItem> items, Func<TItem, IReadOnlyList<string>> parametersOf, IReadOnlyList<string> asked) => items
        .Where(item => asked.All(parametersOf(item).Contains))
        .OrderByDescending(item => parametersOf(item).SequenceEqual(asked))
        .FirstOrDefault();

    private bool IsWaiting(AchievementHolder holder) =>
        !holder.IsRewardTaken && GetCurrentStatisticAmount(holder.Achievement, holder.Parameter) >= holder.RequiredAmount;

    private void Complete(AchievementHolder holder)
    {
        holder.IsRewardTaken = true;
        Save();
    }
}
