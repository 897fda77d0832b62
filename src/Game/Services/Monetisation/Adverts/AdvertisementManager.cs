using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Shop;
using Embermoor.Services.Monetisation.Adverts.AppOpen;
using Embermoor.Services.Monetisation.Adverts.Provider;
using Embermoor.Services.Monetisation.Country;

namespace Embermoor.Services.Monetisation.Adverts;

/// <summary>Shows, counts and reports all adverts. The caller grants the reward.</summary>
[SetupOrder(9996)]
public sealed partial class AdvertisementManager(
    IStateProvider state, ILog log, EventManager eventManager, CommonData definitions, BannersDataContainer banners, MainConfig config,
    TimeTool time, TimeManager days, PauseManager pause, AdvertisingRewardsManager rewards, AppOpenManager appOpen, UserIpManager country,
    NoAdsManager noAds, LazyDependency<IBattlePassRight> battlePass, LazyDependency<ISubscriptionRight> subscription,
    LazyDependency<ICurrentRun> run, LazyDependency<IBattleRun> battle)
    : StateManager<AdvertisementState>(state, log, eventManager), IWaiting, IRewardedAdverts
{
    private const int DefaultOfferMinTimeSec = 120;

    private IAdvertisementProvider? _advertisementProvider;
    private Timestamp _lastShowOfferTime;

    /// <summary>Raised when a new day starts and the daily limits are reset.</summary>
    public event Action? DayRestored;

    public AdvertisingOptionsData AdvertisingData => definitions.AdvertisingData;
    public AdvertisingCommonData? AdvertisingCommonData => definitions.AdvertisingCommonData;
    public BannersDataContainer BannersDataContainer => banners;

    /// <summary>A cheat for developers: true makes all adverts unavailable.</summary>
    public bool IsCheatOff { get; set; }

    public bool IsAdditionalAdsEnable => config.AdditionalAds;
    public bool BattlePassEnabled => battlePass.Value is { HasBoughtBattlePass: true };
    public bool SubscriptionEnabled => subscription.Value is { HasSubscription: true };
    public bool NoAdsEnabled => noAds.IsEnable;
    public bool HasImmediatelyShowAdvertisingPlacements => _state.HasImmediatelyShowAdvertisingPlacements;
    public int OfferMinTimeSec => AdvertisingCommonData?.OfferMinTimeSec ?? DefaultOfferMinTimeSec;
    public bool CanShowOffer => _lastShowOfferTime < time.GetTimestamp();

    /// <summary>How often adverts may still pay a currency today. A negative value is ignored.</summary>
    public int CountAvailableShowCurrencyAd
    {
        get => _state.CountShowedAdsCurrency;
        set
        {
            if (value < 0)
                return;

            _state.CountShowedAdsCurrency = value;
            MarkStateChanged();
        }
    }

    /// <summary>How many upgrades adverts may still pay for today. A negative value is ignored.</summary>
    public int CountAvailableAdsUpgrade
    {
        get => _state.CountShowedAdsUpgradedEquip;
        set
        {
            if (value < 0)
                return;

            _state.CountShowedAdsUpgradedEquip = value;
            MarkStateChanged();
        }
    }

    /// <summary>
    /// Counts the occasions for an offer, such as a return to the hub, since some offers come only at every n-th. Setting it starts the
    /// cooldown of <see cref="CanShowOffer"/>.
    /// </summary>
    public int OfferCounter
    {
        get => _state.OfferCounter;
        set
        {
            _state.OfferCounter = value;
            _lastShowOfferTime = CooldownEnd;
            MarkStateChanged();
        }
    }

    public int AdsCounter
    {
        get => _state.AdsCounter;
        set
        {
            if (value == _state.AdsCounter)
                return;

            _state.AdsCounter = value;
            MarkStateChanged();
        }
    }

    private Timestamp Cooldown => Timestamp.FromSeconds(OfferMinTimeSec);
    private Timestamp CooldownEnd => time.GetTimestamp() + Cooldown;

    /// <summary>Sets the source of the adverts. Without one, no advert is available.</summary>
    public void SetProvider(IAdvertisementProvider provider) => _advertisementProvider = provider;

    /// <summary>Whether the extra delay before the very first reward bubble was used already. Asking for the first time uses it.</summary>
    public bool ExtraRvRewardUsed()
    {
        if (_state.FirstExtraRvOffsetUsed)
            return true;

        _state.FirstExtraRvOffsetUsed = true;
        Save();
        return false;
    }

    public bool CanShowRewardedEndGameRun() =>
        config.AdditionalAds && battle.Value!.Random.NextDouble() <= AdvertisingData.RewardedEndGameRunChance;

    public void OnSoftCurrencyByAdsShowed(long amount) => UseAllowance().AddSoftCurrency(amount);
    public void OnHardCurrencyByAdsShowed(long amount) => UseAllowance().AddHardCurrency(amount);
    public void OnAmethystCurrencyByAdsShowed(long amount) => UseAllowance().AddAmethystCurrency(amount);
    public void OnFestivalCurrencyByAdsShowed(long amount) => UseAllowance().AddFestivalCurrency(amount);
    public void OnMaterialByAdsShowed(InventoryItem item) => UseAllowance().AddMaterial(item);

    public void LimitWaits() =>
        (_lastShowOfferTime, _interstitialTimer) = (time.Limit(_lastShowOfferTime, Cooldown), time.Limit(_interstitialTimer, Cooldown));

    public override void Dispose() => days.DayRestored -= OnDayRestored;

    protected override void OnSetup() => days.DayRestored += OnDayRestored;

    protected override void CreateNewState()
    {
        _state = new AdvertisementState();
        RefillAllowances();
    }

    protected override void OnStateLoaded()
    {
        _interstitialTimer = CooldownEnd;
        Save();
    }

    private AdvertisingRewardsManager UseAllowance()
    {
        CountAvailableShowCurrencyAd--;
        return rewards;
    }

    private void OnDayRestored()
    {
        RefillAllowances();
        DayRestored?.Invoke();
    }

    private void RefillAllowances()
    {
        CountAvailableShowCurrencyAd = AdvertisingData.AmountAdsHardCurrency;
        CountAvailableAdsUpgrade = AdvertisingData.MaxCountAdsDemonstrationForUpgrade;
        _state.FreeDailySessionsLeft = AdvertisingData.FreeSessionsDailyCount;
        MarkStateChanged();
    }
}
