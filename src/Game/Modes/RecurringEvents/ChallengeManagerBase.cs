using Embermoor.Core.Startup;
using Embermoor.Meta.Achievements;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Statistics;

namespace Embermoor.Modes.RecurringEvents;

/// <summary>
/// Base class of the managers for festivals and recurring events. Both have challenges that pay the event's own currency, and an exchanger
/// in which the player spends it.
/// </summary>
public abstract class ChallengeManagerBase<T>(
    IStateProvider state, ILog log, EventManager eventManager, StatisticsManager statistics, CurrencyManager currencies,
    RewardsManager rewards, RecurringEventsDataContainer texts, TimeTool time)
    : AchievementManagerBase<T>(state, log, eventManager, statistics, currencies) where T : class, IChallengeManagerState
{
    public abstract CurrencyType Currency { get; }

    /// <summary>
    /// The number of past seasons whose progress is saved. Two are enough for a clock that was set to another season and back.
    /// </summary>
    private const int PastSeasonsKept = 2;

    protected CurrencyManager Currencies { get; } = currencies;
    protected DateTime Now => time.GetTimestamp().ToDateTime();

    /// <summary>The name under which analytics lists the exchanger's rewards, such as "festival_exchanger".</summary>
    protected abstract string Placement { get; }

    public bool IsAvailableReward() => HasRewardToClaim;

    public override string GetDescriptionKey(AchievementHolder holder) => texts.GetLocalizationKey(holder.Achievement, holder.Parameter);

    /// <summary>
    /// The progress of a challenge. Three statistics count from the start of the game, all others from the start of the season.
    /// </summary>
    public override int GetCurrentStatisticAmount(GameStatistics statistic, IReadOnlyList<string>? parameters) =>
        statistic is GameStatistics.MercenaryRewardCollected or GameStatistics.InAppPurchase or GameStatistics.EquipmentCollected
        && parameters != null
            ? Statistics.GetSum(statistic, parameters)
            : base.GetCurrentStatisticAmount(statistic, parameters);

    public override void Dispose() => Currencies.CurrencyAdded -= OnCurrencyAdded;

    protected override void OnSetup() => Currencies.CurrencyAdded += OnCurrencyAdded;

    protected abstract void OnCurrencyCollected(long amount, string source);

    protected void ApplyReward(IEnumerable<KeyValuePair<string, int>> reward) =>
        rewards.ApplyRewardWithShowing(reward, Placement, RewardAcquiringSource.Free, default);

    /// <summary>
    /// Starts the challenges of a season. If the clock was set back into an earlier season, its progress is restored and returned.
    /// </summary>
    protected PastSeason? BeginSeason(DateTime start, IEnumerable<ChallengeConditions> challenges)
    {
        var past = _state.PastSeasons.Find(season => season.Start == start);
        if (past != null)
            _state.PastSeasons.Remove(past);

        _state.SeasonStart = start;
        _state.CurrentAchievementProgress = past?.Challenges ?? CreateHolders(challenges);
        _state.StartStatisticParamsData = past?.StartStatisticParamsData ?? new StartStatisticParams(Statistics);
        return past;
    }

    /// <summary>
    /// Saves the progress of the season that ends. Otherwise a clock that is ahead for a while would delete it, or let challenges pay
    /// twice.
    /// </summary>
    protected void EndSeason(bool isWatched = false, IReadOnlyDictionary<string, ExchangeState>? exchanges = null)
    {
        _state.PastSeasons.Add(new PastSeason
        {
            Start = _state.SeasonStart,
            Challenges = _state.CurrentAchievementProgress,
            StartStatisticParamsData = _state.StartStatisticParamsData,
            ExchangeAvailableCount = exchanges?.ToDictionary() ?? [],
            IsWatched = isWatched,
        });
        _state.CurrentAchievementProgress = [];
        if (_state.PastSeasons.Count > PastSeasonsKept)
            _state.PastSeasons.RemoveAt(0);
    }

    private List<AchievementHolder> CreateHolders(IEnumerable<ChallengeConditions> challenges) =>
    [
        .. challenges.Select(challenge => new AchievementHolder
        {
            Id = challenge.ID,
            Achievement = challenge.Type,
            Parameter = [.. challenge.Parameter],
            RequiredAmount = challenge.Count,
            RewardType = Currency,
            RewardAmount = challenge.Reward,
        }),
    ];

    /// <summary>
    /// Pays the price, reduces the available count and grants the reward, as one change. Changes made in <paramref name="onExchanged"/> are
    /// saved with it.
    /// </summary>
    protected bool TryExchange(ExchangeData entry, ExchangeState left, CurrencySpendSource source, string sourceId, Action onExchanged)
    {
        if (left.AvailableCount <= 0 || !Currencies.CanSpend(Currency, entry.ExchangeCost))
            return false;

        StateProvider.SaveTogether(() =>
        {
            left.AvailableCount--;
            Save();
            Currencies.TryToSpendCurrency(Currency, entry.ExchangeCost, source, sourceId);
            ApplyReward([new(entry.RewardItemName, entry.RewardItemCount)]);
            onExchanged();
        });
        return true;
    }

    private void OnCurrencyAdded(CurrencyType type, long amount, string source)
    {
        if (type == Currency)
            OnCurrencyCollected(amount, source);
    }
}

/// <summary>
/// What the exchanger's window needs from a festival or event. In an exchanger, the player spends the event's currency on rewards.
/// </summary>
public interface IExchanger
{
    CurrencyType Currency { get; }

    /// <summary>The rewards on offer, with their prices. Empty while the exchanger is closed.</summary>
    IReadOnlyList<ExchangeData> GetExchangeData();

    ExchangeState? FindExchangeState(string exchangeId);
    bool TryExchange(string exchangeId);
}

/// <summary>How often the player can still take a reward from an event's exchanger, and how often in total.</summary>
public sealed class ExchangeState
{
    public ExchangeState() { }

    public ExchangeState(int count) => MaxCount = AvailableCount = count;

    public int MaxCount { get; set; }
    public int AvailableCount { get; set; }
}
