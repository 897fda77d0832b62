using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Shop;
using Embermoor.Modes;
using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Services.Monetisation.RewardBubble;

/// <summary>
/// Decides when a bubble on the HUD offers a reward for watching an advert. At first it offers gold or crystals. When the player has
/// refused twice, it offers random rewards from pools, until he takes one or refuses twice again.
/// </summary>
public sealed partial class AdaptiveRVManager(
    IStateProvider state, ILog log, EventManager eventManager, AdaptiveRVDataContainer definitions, BattleManager battle,
    AdvertisementManager adverts, CurrencyManager currencies, ShopManager shop, TimeTool time, PauseManager pause, RandomSource random,
    BattleModeManager modes)
    : StateManager<AdaptiveRVState>(state, log, eventManager), ITickable, IWaiting
{
    private const int NumberOfRefusesToExitTheStage = 2;

    private Timestamp _waitStart;
    private Timestamp _lastTickBelowLevel;
    private bool _isShowing;
    private bool _isStarted;

    /// <summary>
    /// The type of reward that the player has ignored so often that the current pool was chosen. Null if the pool was chosen for another
    /// reason.
    /// </summary>
    private TypeReward? _ignoredReward;

    private AdaptiveRVCommonData Rules => definitions.CommonData;
    private bool IsSimpleStage => _state.CurrentStageState == _state.SimpleStage;

    private int CooldownSeconds => (IsSimpleStage, adverts.NoAdsEnabled) switch
    {
        (true, false) => Rules.Cooldown_1,
        (true, true) => Rules.Cooldown_1_NoAds,
        (false, false) => Rules.Cooldown_2,
        (false, true) => Rules.Cooldown_2_NoAds,
    };

    public void Tick(Timestamp now)
    {
        if (!battle.IsChapterLoaded)
        {
            (_isShowing, _waitStart) = (false, now);
            return;
        }

        // The bubble is hidden in dungeons, waves, duels and mini-games.
        if (!_isStarted || _isShowing || pause.IsPaused || !modes.IsFree)
            return;

        if (battle.Progression.Level < Rules.StartFromLevel)
        {
            if (_lastTickBelowLevel.Value != 0)
                _waitStart += now - _lastTickBelowLevel;

            _lastTickBelowLevel = now;
        }
        else if (now >= _waitStart + Timestamp.FromSeconds(CooldownSeconds))
        {
            ShowOffer();
        }
    }

    /// <summary>
    /// Shows the reward bubble at once, without the cooldown. If it should offer a reward from a pool but no pool matches, there are no
    /// further bubbles until the chapter is left.
    /// </summary>
    public void ShowOffer()
    {
        _isShowing = true;
        if (IsSimpleStage)
            PushEvent(new ShowRvEvent(null, Rules.DisplayingAdvertiseRewardSec));
        else if (ChoosePool() is { } poolId)
            PushEvent(new ShowRvEvent(Draw(poolId), Rules.DisplayingAdvertiseRewardSec));
    }

    public void LimitWaits() => (_waitStart, _lastTickBelowLevel) = (time.Limit(_waitStart), time.Limit(_lastTickBelowLevel));

    public override void Dispose()
    {
        EventManager.UnSubscribeFrom<StartAdaptiveRvTickLogic>(OnStart);
        EventManager.UnSubscribeFrom<ConsentRvEvent>(OnConsent);
        EventManager.UnSubscribeFrom<RefuseRvEvent>(OnRefusal);
    }

    protected override void CreateNewState() => _state = new AdaptiveRVState();

    protected override void OnStateLoaded()
    {
        Enter(_state.SimpleStage);
        EventManager.SubscribeTo<StartAdaptiveRvTickLogic>(OnStart);
        EventManager.SubscribeTo<ConsentRvEvent>(OnConsent);
        EventManager.SubscribeTo<RefuseRvEvent>(OnRefusal);
        Save();
    }

    private static TypeReward RewardOf(AdaptiveRVConditions condition) => Enum.TryParse<TypeReward>(condition.CompareId, out var type)
        ? type
        : throw new FormatException($"Exception on parse {condition.CompareId} to AdvertisementManager.TypeReward");

    /// <summary>
    /// The first matching pool that has a condition on ignored offers after its first condition. If there is none, the last matching pool.
    /// </summary>
    private string? ChoosePool()
    {
        _ignoredReward = null;
        string? chosen = null;
        foreach (var pool in definitions.Conditions.Where(pool => pool.Hold(Check)))
        {
            chosen = pool.Key;
            if (pool.Skip(1).LastOrDefault(condition => condition.ActionType == ActionType.Ignored) is not { } passes)
                continue;

            _ignoredReward = RewardOf(passes);
            break;
        }

        return chosen;
    }

    private bool Check(AdaptiveRVConditions condition)
    {
        var value = condition.ActionType switch
        {
            ActionType.PlayerLevel => battle.Progression.Level,
            ActionType.Ignored => _state.NumberOfPasses.GetValueOrDefault(RewardOf(condition)),
            _ => throw new InvalidOperationException("Unknown action type"),
        };
        return condition.CompareType.CompareByType(value, condition.CompareCounter);
    }

    private AdaptiveRVData Draw(string poolId)
    {
        if (!definitions.PoolData.TryGetValue(poolId, out var pool))
            throw new InvalidOperationException($"Cannot find adaptive rvs from pool = {poolId}");

        var left = random.NextDouble() * pool.RvsByChance.Values.Sum(weight => (double)weight);
        var drawn = pool.RvsByChance.FirstOrDefault(entry => (left -= entry.Value) <= 0).Key ?? "";
        return definitions.RvData.TryGetValue(drawn, out var offer)
            ? offer
            : throw new InvalidOperationException($"The pool '{poolId}' holds '{drawn}', which is no offer");
    }

    private void OnStart(StartAdaptiveRvTickLogic e)
    {
        var delay = (adverts.HasImmediatelyShowAdvertisingPlacements ? 0 : 1)
            + (adverts.ExtraRvRewardUsed() ? 0 : Rules.FirstStartExtraDelay);
        (_waitStart, _isStarted) = (time.GetTimestamp().AddSeconds(delay), true);
    }

    private void OnConsent(ConsentRvEvent e)
    {
        EndOffer();
        Enter(_state.SimpleStage);
    }

    private void OnRefusal(RefuseRvEvent e)
    {
        EndOffer();
        _state.NumberOfPasses[e.TypeReward] = _state.NumberOfPasses.GetValueOrDefault(e.TypeReward) + 1;
        if (++_state.CurrentStageState.NumberOfRefusing >= NumberOfRefusesToExitTheStage)
            Enter(IsSimpleStage ? _state.AdaptiveStage : _state.SimpleStage);
    }

    private void EndOffer()
    {
        if (_ignoredReward is { } type && _state.NumberOfPasses.ContainsKey(type))
            _state.NumberOfPasses[type] = 0;

        (_isShowing, _waitStart) = (false, time.GetTimestamp());
        Save();
    }

    private void Enter(RvStageState stage) => (_state.CurrentStageState, stage.NumberOfRefusing) = (stage, 0);
}
