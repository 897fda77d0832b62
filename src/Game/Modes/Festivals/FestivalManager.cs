using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Meta.Achievements;
using Embermoor.Meta.DailyQuests;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Statistics;
using Embermoor.Modes.RecurringEvents;

namespace Embermoor.Modes.Festivals;

/// <summary>Starts and ends festivals by the calendar. Challenges belong to one festival; milestones count over all of them.</summary>
public sealed class FestivalManager(
    IStateProvider state, ILog log, EventManager eventManager, FestivalDataContainer definitions, TimeTool time, RewardsManager rewards,
    StatisticsManager statistics, RecurringEventsDataContainer texts, CurrencyManager currencies,
    HeroesSkinsManager skins)
    : ChallengeManagerBase<FestivalManagerState>(state, log, eventManager, statistics, currencies, rewards, texts, time),
        ITickable, IExchanger
{
    private DateTime _today;

    /// <summary>The current festival, or the next one if none is running.</summary>
    public Festival Festival { get; private set; } = null!;

    public override CurrencyType Currency => CurrencyType.FestivalCurrency;
    public int MilestoneProgress => _state.MilestoneProgress;

    protected override string Placement => "festival_exchanger";

    public bool IsFestivalAchievementsActive() => Festival.Start <= Now && Now <= Festival.End;
    public bool IsFestivalExchangerActive() => Festival.Start <= Now && Now <= Festival.ExchangerEnd;

    /// <summary>The time until the challenges and the exchanger close. Negative after that.</summary>
    public (TimeSpan Challenges, TimeSpan Exchanger) GetRemainingFestivalTime() => (Festival.End - Now, Festival.ExchangerEnd - Now);

    public TimeSpan GetMiniGamesRemainingTime() => Festival.End - Now;

    /// <summary>
    /// Whether the reward of a challenge can be claimed. False after the challenges have ended, since their tab is closed then.
    /// </summary>
    public override bool CanClaim(AchievementHolder holder) => base.CanClaim(holder) && IsFestivalAchievementsActive();

    public string GetCurrencyIconKey() => definitions.CommonData.CurrencyIcon;

    public void Tick(Timestamp now)
    {
        if (Now.Date != _today)
        {
            ReadCalendar();
            PushEvent<FestivalNewDayStartedEvent>();
        }

        if (_state.IsActive && !IsFestivalExchangerActive())
        {
            Finish();
            ReadCalendar();
        }
        else if (!_state.IsActive && IsFestivalExchangerActive())
        {
            Start();
        }
    }

    public IReadOnlyList<ExchangeData> GetExchangeData() => IsFestivalExchangerActive() ? Festival.Exchanges : [];

    /// <summary>
    /// Returns how often the player can still take an offer of the exchanger, and how often in total. Null for an unknown id. For a skin
    /// that the player already owns, the remaining count is 0.
    /// </summary>
    public ExchangeState? FindExchangeState(string exchangeId)
    {
        var left = _state.ExchangesMap.GetValueOrDefault(exchangeId);
        var isOwned = Festival.Exchanges.Any(entry => entry.ID == exchangeId && skins.IsBought(entry.RewardItemName));
        return left != null && isOwned ? new ExchangeState { MaxCount = left.MaxCount } : left;
    }

    public bool ExchangeAvailable(string exchangeId) => GetAvailableExchangeCount(exchangeId) > 0;
    public int GetAvailableExchangeCount(string exchangeId) => FindExchangeState(exchangeId)?.AvailableCount ?? 0;
    public int GetMaxExchangeCount(string exchangeId) => FindExchangeState(exchangeId)?.MaxCount ?? 0;

    public bool TryExchange(string exchangeId) =>
        GetExchangeData().FirstOrDefault(entry => entry.ID == exchangeId) is { } entry && FindExchangeState(exchangeId) is { } left
        && TryExchange(entry, left, CurrencySpendSource.FestivalRewardPurchase, exchangeId, () =>
        {
            PushEvent(new FestivalExchangedEvent(exchangeId, entry.ExchangeCost));
            AddMilestoneProgress(entry.ExchangeCost);
        });

    /// <summary>
    /// The milestones in the definitions. The save also keeps those that were removed, so that they don't pay again if they return.
    /// </summary>
    public IReadOnlyList<MilestoneRewardState> GetMilestoneData() =>
        [.. definitions.MilestoneRewardData.Select(milestone => _state.MilestoneRewardsMap[milestone.ID])];

    public RewardStatus GetMilestoneRewardStatus(string id) =>
        _state.MilestoneRewardsMap.GetValueOrDefault(id)?.Status ?? RewardStatus.Closed;

    public bool IsMilestoneRewardAvailable(string id) =>
        definitions.MilestoneRewardData.Any(milestone => milestone.ID == id && MilestoneProgress >= milestone.RequiredExperience);

    public int GetMilestoneFillingProgress() =>
        definitions.MilestoneRewardData.Select(milestone => milestone.RequiredExperience).DefaultIfEmpty().Max();

    /// <summary>Progress towards the last milestone, from 0 to 1 and above.</summary>
    public float GetMilestoneFillingPercent() => GetMilestoneFillingProgress() is > 0 and var last ? (float)MilestoneProgress / last : 0;

    public void AddMilestoneProgress(int points)
    {
        _state.MilestoneProgress += points;
        Save();
        foreach (var milestone in definitions.MilestoneRewardData)
        {
            var chest = _state.MilestoneRewardsMap[milestone.ID];
            if (chest.Status != RewardStatus.Closed || !IsMilestoneRewardAvailable(milestone.ID))
                continue;

            chest.Status = RewardStatus.Opened;
            PushEvent(new FestivalMilestoneReachedEvent(chest.Id));
        }
    }

    /// <summary>Gives the player the reward of a milestone, if it is reached and the reward wasn't taken yet.</summary>
    public void OpenMilestoneReward(string id)
    {
        if (_state.MilestoneRewardsMap.GetValueOrDefault(id) is not { Status: RewardStatus.Opened } chest)
            return;

        StateProvider.SaveTogether(() =>
        {
            chest.Status = RewardStatus.Collected;
            Save();
            ApplyReward(chest.Reward);
            PushEvent(new FestivalMilestoneRewardGotEvent(id));
        });
    }

    public override void Dispose()
    {
        base.Dispose();
        EventManager.UnSubscribeFrom<LevelChangedEvent>(OnLevelChanged);
    }

    protected override void OnSetup()
    {
        base.OnSetup();
        EventManager.SubscribeTo<LevelChangedEvent>(OnLevelChanged);
    }

    protected override void CreateNewState() => _state = new FestivalManagerState();

    protected override void OnStateLoaded()
    {
        ReadCalendar();
        foreach (var milestone in definitions.MilestoneRewardData.Where(found => !_state.MilestoneRewardsMap.ContainsKey(found.ID)))
        {
            _state.MilestoneRewardsMap[milestone.ID] = new MilestoneRewardState
            {
                Id = milestone.ID,
                Reward = new(milestone.Reward),
                RequiredExperience = milestone.RequiredExperience,
            };
            MarkStateChanged();
        }
    }

    protected override void InitializeAchievements() => BeginSeason(Festival.Start, Festival.Challenges);

    protected override void OnClaimed(AchievementHolder holder) => PushEvent(new GetFestivalAchievementEvent(holder.Id!));

    protected override void OnCurrencyCollected(long amount, string source) =>
        PushEvent(new GetFestivalCurrencyEvent(source.Length > 0 ? source : "in_app", amount));

    /// <summary>
    /// Starts counting the challenges when the player's level unlocks the festival. What he did before that doesn't count.
    /// </summary>
    private void OnLevelChanged(LevelChangedEvent e)
    {
        var opening = definitions.CommonData.OpenMiniGamesByLevel;
        if (!_state.IsActive || e.OldLevel >= opening || e.NewLevel < opening)
            return;

        _state.StartStatisticParamsData = new StartStatisticParams(Statistics);
        Save();
    }

    private void ReadCalendar()
    {
        _today = Now.Date;
        Festival = definitions.GetFestival(Now);
        foreach (var entry in Festival.Exchanges)
        {
            if (_state.ExchangesMap.TryAdd(entry.ID, new ExchangeState(entry.AvailableCount)))
                MarkStateChanged();
        }

        // The saved challenges belong to a festival that ended while the player was away.
        var saved = _state.CurrentAchievementProgress;
        if (saved.Count > 0 && !saved.Any(holder => Festival.Challenges.Any(challenge => challenge.ID == holder.Id)))
            Finish();
    }

    private void Start()
    {
        _state.IsActive = true;
        InitializeAchievements();
        PushEvent<StartFestivalEvent>();
        Save();
    }

    private void Finish()
    {
        _state.IsActive = false;
        EndSeason();
        PushEvent<FinishFestivalEvent>();
        Save();
    }
}
