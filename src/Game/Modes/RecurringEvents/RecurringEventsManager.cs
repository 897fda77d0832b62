using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Meta.Achievements;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Statistics;

namespace Embermoor.Modes.RecurringEvents;

/// <summary>Runs one timed event after the other, each with fresh challenges and a full exchanger.</summary>
public sealed class RecurringEventsManager(
    IStateProvider state, ILog log, EventManager eventManager, RewardsManager rewards, CurrencyManager currencies,
    StatisticsManager statistics, RecurringEventsDataContainer definitions, BattleManager battle, TimeTool time)
    : ChallengeManagerBase<RecurringEventsManagerState>(state, log, eventManager, statistics, currencies, rewards, definitions, time),
        ITickable, IWaiting, IExchanger
{
    private readonly RecurringEventsDataContainer _definitions = definitions;

    /// <summary>
    /// Resets the event's currency at the next tick, since the wallet isn't set up yet if an event ends while the game is loading.
    /// </summary>
    private bool _resetCurrency;

    public RecurringEvent? ActiveEvent { get; private set; }

    /// <summary>The next event. Null while an event is running.</summary>
    public RecurringEvent? NextEvent { get; private set; }

    public string CurrentEventId => _state.ActiveEventId;
    public bool HasActiveEvent => ActiveEvent != null;
    public int NpcActivationLevel => _definitions.CommonData.ActivateByLevel;
    public override CurrencyType Currency => CurrencyType.RecurringCurrency;

    protected override string Placement => "recurring_events_exchanger";

    public void Tick(Timestamp now)
    {
        if (_resetCurrency)
        {
            _resetCurrency = false;
            StateProvider.KeepChangesTogether();
            _state.PastSeasons[^1].Currency = Currencies.GetCurrencyAmount(Currency);
            Save();
            Currencies.ResetRecurringCurrency();
        }

        if (ActiveEvent == null)
            TryStartNextEvent();
        else if (!IsRunning(ActiveEvent))
            CompleteEvent();
    }

    /// <summary>Chooses the next event again, because the clock may have been set back into one that was already over.</summary>
    public void LimitWaits()
    {
        if (NextEvent != null)
            ChooseNextEvent();
    }

    /// <summary>The time until the current event ends or, between two events, until the next one starts. Can be negative.</summary>
    public bool TryGetRemainingTime(out TimeSpan remaining)
    {
        var moment = ActiveEvent?.End ?? NextEvent?.Start;
        remaining = moment - Now ?? TimeSpan.Zero;
        return moment != null;
    }

    public bool TryGetCurrentEventLocalizationKey(out string key)
    {
        key = ActiveEvent?.Data.EventLocalizationKey ?? "";
        return HasActiveEvent;
    }

    /// <summary>
    /// Whether the player hasn't looked at the current event yet, or can claim the reward of a challenge. Also updates the progress of all
    /// challenges.
    /// </summary>
    public bool HasNotWatchedEvent()
    {
        foreach (var holder in _state.CurrentAchievementProgress)
            UpdateTask(holder);

        return HasActiveEvent && (!_state.IsEventWatched || IsAvailableReward());
    }

    public void WatchEvent()
    {
        if (_state.IsEventWatched)
            return;

        _state.IsEventWatched = true;
        Save();
    }

    public IReadOnlyList<ExchangeData> GetExchangeData() => ActiveEvent?.Exchanges ?? [];
    public ExchangeState? FindExchangeState(string exchangeId) => _state.ExchangeAvailableCount.GetValueOrDefault(exchangeId);
    public bool CanExchange(string exchangeId) => FindExchangeState(exchangeId)?.AvailableCount > 0;

    public bool TryExchange(string exchangeId) =>
        GetExchangeData().FirstOrDefault(entry => entry.ID == exchangeId) is { } entry && FindExchangeState(exchangeId) is { } left
        && TryExchange(
            entry, left, CurrencySpendSource.RecurringEventRewardPurchase, entry.RewardItemName,
            () => PushEvent(new RecurringEventExchangedEvent(exchangeId, entry.ExchangeCost)));

    protected override void CreateNewState() => _state = new RecurringEventsManagerState();

    protected override void OnStateLoaded()
    {
        if (CurrentEventId.Length == 0)
        {
            ChooseNextEvent();
            TryStartNextEvent();
            return;
        }

        ActiveEvent = _definitions.FindEvent(CurrentEventId);
        if (ActiveEvent == null || !IsRunning(ActiveEvent))
            CompleteEvent();
    }

    protected override void InitializeAchievements()
    {
        var past = BeginSeason(ActiveEvent!.Start, ActiveEvent.Challenges);
        _state.IsEventWatched = past is { IsWatched: true };
        _state.ExchangeAvailableCount.Clear();
        foreach (var entry in ActiveEvent.Exchanges)
        {
            _state.ExchangeAvailableCount[entry.ID] =
                past?.ExchangeAvailableCount.GetValueOrDefault(entry.ID) ?? new ExchangeState(entry.AvailableCount);
        }

        if (past == null)
            return;

        StateProvider.KeepChangesTogether();
        Currencies.AddCurrencyAmount(Currency, past.Currency, null);
    }

    protected override void OnClaimed(AchievementHolder holder) => PushEvent(new GetRecurringEventAchievementEvent(holder.Id!));
    protected override void OnCurrencyCollected(long amount, string source) => PushEvent(new RecurringEventCurrencyCollected(amount));

    private bool IsRunning(RecurringEvent found) => found.Start <= Now && Now <= found.End;

    private void ChooseNextEvent()
    {
        var now = Now;
        NextEvent = _definitions.GetEvents(now).Where(found => now <= found.End).MinBy(found => found.Start);
    }

    private void TryStartNextEvent()
    {
        // There is no progression before the run starts.
        if (NextEvent is not { } next || !(battle.Progression?.Level >= NpcActivationLevel) || Now <= next.Start)
            return;

        (ActiveEvent, NextEvent) = (next, null);
        _state.ActiveEventId = next.Id;
        InitializeAchievements();
        PushEvent(new StartRecurringInGameEvent(next.Id));
        Save();
    }

    private void CompleteEvent()
    {
        var id = CurrentEventId;
        _resetCurrency = ActiveEvent is { Data.CurrencyEraseEvent: true };
        EndSeason(_state.IsEventWatched, _state.ExchangeAvailableCount);
        (ActiveEvent, _state.ActiveEventId) = (null, "");
        ChooseNextEvent();
        PushEvent(new CompleteRecurringInGameEvent(id));
        Save();
    }

    private void UpdateTask(AchievementHolder holder)
    {
        var progress = GetCurrentStatisticAmount(holder.Achievement, holder.Parameter);
        if (!holder.IsTaskStarted && progress > 0)
        {
            holder.IsTaskStarted = true;
            PushEvent(new StartRecurringInGameEventTask(holder.Id!));
            Save();
        }

        if (!holder.IsTaskCompleted && progress >= holder.RequiredAmount)
        {
            holder.IsTaskCompleted = true;
            PushEvent(new CompleteRecurringInGameEventTask(holder.Id!));
            Save();
        }
    }
}

public sealed class RecurringEventsManagerState : TrackingState, IChallengeManagerState
{
    public List<AchievementHolder> CurrentAchievementProgress { get; set; } = [];

    /// <summary>How often each entry of the exchanger can still be taken, by the entry's id. Kept until the next event starts.</summary>
    public Dictionary<string, ExchangeState> ExchangeAvailableCount { get; } = [];

    public string ActiveEventId { get; set; } = "";
    public StartStatisticParams StartStatisticParamsData { get; set; } = new();
    public bool IsEventWatched { get; set; }
    public DateTime SeasonStart { get; set; }
    public List<PastSeason> PastSeasons { get; } = [];
}
