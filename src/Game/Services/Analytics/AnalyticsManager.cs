using System.Globalization;
using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Mercenaries;
using Embermoor.Meta.Shop;
using Embermoor.Services.Analytics.Catalogue;
using Embermoor.Services.Analytics.Providers;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.Services.Monetisation.Testers;

namespace Embermoor.Services.Analytics;

public interface IAnalyticsManager
{
    /// <summary>How often the game has been started, this time included.</summary>
    int RunNumber { get; }
}

/// <summary>
/// Counts sessions and payments, and passes the events of the <see cref="AnalyticsCatalogue"/> on to the providers.
/// It is set up first, so that it hears what happens while the other managers load their saves.
/// </summary>
[SetupOrder(10_000)]
public sealed class AnalyticsManager(
    IStateProvider state, ILog log, EventManager eventManager, BattleManager battle, TimeManager days, CurrencyManager wallet,
    TesterManager testers, TimeTool time, MercenaryManager mercenaries, MainConfig config)
    : StateManager<AnalyticsManagerState>(state, log, eventManager), IAnalyticsManager, IAnalyticsProvider
{
    private const int LongLifetimeMinutes = 500;
    private const int InstallsPerSample = 5;

    private bool _isSessionCounted, _isLoadingReported;
    private (long Second, string? Text) _date;

    public int RunNumber => _state.SessionNumber;
    public IEnumerable<string> EventNames => Catalogue.Names;
    public AnalyticsFPSCounter AnalyticsFps { get; } = new();

    /// <summary>
    /// The providers that events are sent to. Until the start-up adds them, events are only queued, so temporary managers report nothing.
    /// </summary>
    public AnalyticsProvider AnalyticsProviders { get; } = new(logsEvents: config.EnableCheats);

    private AnalyticsCatalogue Catalogue => field ??= new AnalyticsCatalogue(this, battle, wallet, mercenaries);

    public void SendEvent(string eventName, List<AnalyticsParam> parameters) => AnalyticsProviders.SendEvent(eventName, parameters);

    /// <summary>Sends an event with the hero's level and the date, in UTC, as further parameters.</summary>
    public void SendEnriched(string eventName, List<AnalyticsParam> parameters)
    {
        var now = time.GetTimestamp();
        if (_date.Text == null || _date.Second != now.Value / 1000)
            _date = (now.Value / 1000, now.ToDateTime().ToString(CultureInfo.InvariantCulture));

        parameters.Add(new AnalyticsParam("account_level", battle.State?.ProgressionState?.Level ?? 1));
        parameters.Add(new AnalyticsParam("date", _date.Text));
        SendEvent(eventName, parameters);
    }

    public void SendRevenue(string? productId, decimal revenue, string? transactionId, string? currencyCode, string? receipt)
    {
        if (config.EnableCheats)
            LogDebug($"Analytics revenue: {productId}, {revenue} {currencyCode}, transaction {transactionId}");

        if (AnalyticsProviders.HasProviders && !testers.IsTester)
            AnalyticsProviders.SendRevenue(productId, revenue, transactionId, currencyCode, receipt);
    }

    public void OnConversionDataSuccess(ConversionDataEvent data)
    {
        if (_state.HasSendConversionData)
            return;

        AnalyticsProviders.OnConversionDataSuccess(data);
        _state.HasSendConversionData = true;
        Save();
    }

    public override void Dispose()
    {
        AnalyticsFps.Stop();
        days.DayRestored -= Save;
        Device.LowMemory -= OnLowMemory;
        battle.LevelUp -= OnLevelUp;
        Catalogue.Unsubscribe(EventManager);
        EventManager.UnSubscribeFrom<GameStartedEvent>(OnGameStarted);
        EventManager.UnSubscribeFrom<GameLoaded>(OnGameLoaded);
        EventManager.UnSubscribeFrom<LifetimeEvent>(OnLifetime);
        EventManager.UnSubscribeFrom<InAppPurchaseCompletedEvent>(OnPurchaseCompleted);
        EventManager.UnSubscribeFrom<ConversionDataEvent>(OnConversionDataSuccess);
        EventManager.UnSubscribeFrom<StageLoadedEvent>(OnStageLoaded);
    }

    protected override void CreateNewState() => _state = new AnalyticsManagerState();

    protected override void OnStateLoaded()
    {
        CompleteState();
        days.DayRestored += Save;
        Device.LowMemory += OnLowMemory;
        battle.LevelUp += OnLevelUp;
        if (!config.AnalyticsDisabled)
            Catalogue.Subscribe(EventManager);

        EventManager.SubscribeTo<GameStartedEvent>(OnGameStarted);
        EventManager.SubscribeTo<GameLoaded>(OnGameLoaded);
        EventManager.SubscribeTo<LifetimeEvent>(OnLifetime);
        EventManager.SubscribeTo<InAppPurchaseCompletedEvent>(OnPurchaseCompleted);
        EventManager.SubscribeTo<ConversionDataEvent>(OnConversionDataSuccess);
        EventManager.SubscribeTo<StageLoadedEvent>(OnStageLoaded);
    }

    private void CompleteState()
    {
        if (_state.WatchedAds is null or [])
            _state.WatchedAds = [.. AdvertisementManager.AdPlacements.Select(each => new AnalyticsAdData(each.Key, each.Value))];

        if (_state.MonsterKilledEvent != AnalyticsEventFilter.NotInitialized)
            return;

        // Drawn from the clock's milliseconds: analytics must not use up a number of the rules' random sequence.
        var isSample = time.GetTimestamp().Value % InstallsPerSample == 0;
        _state.MonsterKilledEvent = isSample ? AnalyticsEventFilter.Send : AnalyticsEventFilter.Ignore;
        MarkStateChanged();
    }

    private void OnGameStarted(GameStartedEvent e)
    {
        if (_isSessionCounted)
            return;

        _isSessionCounted = true;
        PushEvent(new SessionStartedEvent(_state.SessionNumber++));
        Save();
    }

    private void OnGameLoaded(GameLoaded e)
    {
        if (_isLoadingReported)
            return;

        _isLoadingReported = true;
        PushEvent(new SessionLoadedEvent(e.LoadingTime, RunNumber));
    }

    private void OnLifetime(LifetimeEvent e)
    {
        if (e.Minutes < LongLifetimeMinutes || _state.LifeTime500_Sended)
            return;

        PushEvent<LongLifetimeReachedEvent>();
        _state.LifeTime500_Sended = true;
        Save();
    }

    private void OnPurchaseCompleted(InAppPurchaseCompletedEvent e)
    {
        var iap = e.Iap;
        _state.PaymentNumber++;
        Save();
        PushEvent(new PaymentCountedEvent(iap.StoreEntity, _state.PaymentNumber));
        SendRevenue(iap.StoreEntity.ProductStoreId, iap.Currency, iap.TransactionId, iap.CurrencyCode, iap.ProductReceipt);
    }

    private void OnStageLoaded(StageLoadedEvent e) => AnalyticsFps.Start();
    private void OnLevelUp(int level) => PushEvent(new HeroLevelReachedEvent(level));
    private void OnLowMemory() => PushEvent<LowMemoryEvent>();
}
