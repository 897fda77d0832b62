using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Balance;
using Embermoor.Core.Loading;
using Embermoor.Core.Memory;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Mercenaries;
using Embermoor.Resources.Bundles;
using Embermoor.Services.Monetisation.Adverts.AppOpen;
using Embermoor.Services.Monetisation.Adverts.Provider;
using Embermoor.Services.Platform.Reminders;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit;
using Microsoft.Extensions.DependencyInjection;
using R3;

namespace Embermoor.Core.Startup;

public sealed partial class GameCore
{
    private LocalizationTool _texts = null!;
    private IDisposable? _ticks;
    private int _progress;

    /// <summary>There before <see cref="Localization"/>, for what the player has to read while the game loads.</summary>
    public LocalizationTool? Texts => _texts;

    protected override async Task OnAwake()
    {
        CrashHandlerControllers.Init(new CrashHandlerMock());
        Own(MemoryManagementController.Watch());
        await Frame.Next();
        AdNetworkCacheCleaner.ClearAdNetworksCaches();
        _texts = new LocalizationTool(LocalizationConfig.Load());
        _texts.Initialize(LocalizationManager.FindLanguage(_texts));
        _loadingScreen.Texts = _texts;
        _loadingScreen.ShowLoader(LoadingScreenType.Progress);
        await UntilItWorksAsync(StartLogicAsync);
        ListenToInputSwitches();
        AppOpenController.Instance.Initialize();
        AudioController.Instance.Initialize();
        IsInitialized = true;
        Every(SecondsBetweenSaves, () => SaveProgress(async: true), Clock.Real);
        Initialized?.Invoke();

        await InitAdsAsync();
        await Frame.Next();
        await InitPurchasesAsync();
        await StartChapterAsync();
        this.AdvertisementManager.TryToShowAppOpenAd();
        EventManager.SubscribeTo<LevelChangedEvent>(OnLevelChanged);
    }

    /// <summary>
    /// Runs a step of the start until it succeeds. After each failure the loading screen, which has to be visible, asks the player whether
    /// to try again.
    /// </summary>
    public async Task UntilItWorksAsync(Func<Task> step)
    {
        while (!await TryAsync(step))
            await _loadingScreen.AskToRetryAsync();
    }

    private async Task<bool> TryAsync(Func<Task> step)
    {
        try
        {
            await step();
            return true;
        }
        catch (Exception error)
        {
            Debug.LogException(error, this);
            return false;
        }
    }

    private async Task StartLogicAsync()
    {
        _progress = 0;
        var platform = PlatformSettings.Load();
        PlatformSetting = platform.GetSetting();
        Device.ApplicationId = PlatformSetting.PackageName;
        Config = MainConfig.Load(platform.Platform);
        Device.KeepScreenOn = true;
        if (Config.FrameRate > 0)
            Rendering.MaxFrameRate = Config.FrameRate;

        var services = BuildServiceProvider();
        GlobalServiceProvider.Current = services;
        StateProvider = services.GetRequiredService<PerFileStateProvider>();
        _texts.Initialize(LocalizationManager.FindLanguage(StateProvider, _texts));
        Report(0);
        Report(LoadingWeights.StartPostInitWeight);
        while (!await TryInitCoreLogicAsync(services))
            GlobalServiceProvider.Current = services;

        Report(LoadingWeights.InitCoreLogicWeight);
    }

    /// <returns>False if the caller should try again: a manager could not use its save, and will get an older one.</returns>
    private async Task<bool> TryInitCoreLogicAsync(IServiceProvider services)
    {
        try
        {
            await InitCoreLogicAsync(services);
            return true;
        }
        catch (Exception error)
        {
            StopLogic();
            if (error is not SetupException failure || !StateProvider.TryWithoutRecord(failure.Manager))
                throw;

            Debug.LogException(error, this);
            return false;
        }
    }

    private void StopLogic()
    {
        _ticks?.Dispose();
        EventManager.UnSubscribeFrom<ReturnToBaseEvent>(OnReturnToBase);
        EventManager.UnSubscribeFrom<SaveBackupEvent>(OnSaveBackup);
        CoreLogicManager?.Dispose();
        GlobalServiceProvider.Current = null;
    }

    private ServiceProvider BuildServiceProvider() => new ServiceCollection()
        .AddSingleton(Config)
        .AddSingleton(EventManager)
        .AddSingleton<ILog, EngineLogger>()
        .AddSingleton<NotificationModule, EmptyNotificationModule>()
        .AddSingleton<PerFileStateProvider>()
        .BuildServiceProvider();

    private async Task InitCoreLogicAsync(IServiceProvider services)
    {
        CoreLogicManager = await BuildCoreLogicAsync(services.GetRequiredService<ILog>());
        SetupAds();
        CoreLogicManager.SetupManagers();
        StateProvider.SetAsideUnusable();
        EventManager.PushEvent<GameStartedEvent>();
        EventManager.SubscribeTo<ReturnToBaseEvent>(OnReturnToBase);
        EventManager.SubscribeTo<SaveBackupEvent>(OnSaveBackup);

        GlobalServiceProvider.Current = new ChainServiceProvider(services, CoreLogicManager.ServiceProvider);
        CoreLogicManager.GetManager<MercenaryManager>()!.CalculateOfflineReward();
        var ticks = new TickLoop(CoreLogicManager.GetTickables(), CoreLogicManager.Time);
        _ticks = Observable.EveryUpdate().Subscribe(ticks, static (_, loop) => loop.Tick());
        this.RateUsManager.SetStoreId(PlatformSetting.RateUs.StoreId);
        SetupReminders();
    }

    private static void ListenToInputSwitches()
    {
        var eventSystem = Scenes.Find<EventSystemController>()
            ?? throw new InvalidOperationException("The first scene has no EventSystemController.");
        eventSystem.Subscribe();
    }

    /// <summary>Creates the managers. Uses the built-in definitions if the game can't start with the downloaded ones.</summary>
    private async Task<CoreLogicManager> BuildCoreLogicAsync(ILog log)
    {
        ABTesting = new ABTesting(_abTesting);
        var settings = new CoreLogicSettings
        {
            StateProvider = StateProvider,
            AllData = DefinitionsReader.Read(await ABTesting.GetDefinitionTextAssetAsync()),
            Time = new TimeTool(new SharedLogicTime(new SharedTime(Clock.Real))),
            Seed = VisualRandom.Range(0, int.MaxValue),
            Log = log,
            Config = Config,
            EventManager = EventManager,
            BundlesLoader = await FindBundlesAsync(),
        };
        var collection = new ServiceCollection().AddSingleton(_texts).AddSingleton(Config.StoreUrl ?? new StoreUrlOption());
        AddAdsAndStore(collection);
        if (!ABTesting.HasGroup || await DefinitionsTrial.PassesAsync(settings, collection, TryStartAsync))
            return new CoreLogicManager(settings, collection);

        ABTesting.ForgetDownloaded();
        var builtIn = DefinitionsReader.Read(await ABTesting.GetInternalDefinitionTextAssetAsync());
        return new CoreLogicManager(settings with { AllData = builtIn }, collection);
    }

    private static Task TryStartAsync(CoreLogicManager logic)
    {
        logic.EventManager.PushEvent<GameStartedEvent>();
        logic.GetManager<MercenaryManager>()!.CalculateOfflineReward();
        return StartRunAsync(logic);
    }

    private Task<AssetBundlesLoader> FindBundlesAsync()
    {
        var config = Content.Load<BundlesConfig>(nameof(BundlesConfig))!;
        return new InitializeConcreteBundlesLoaderTask(
            new InitializeNetworkBundleManagerTask(config, _abTesting.AssetBundlesVersion)).RunAsync();
    }

    private async Task StartChapterAsync()
    {
        await UntilItWorksAsync(() => StartRunAsync(CoreLogicManager));
        var shown = new TaskCompletionSource();
        EventManager.PushEvent(new SceneShowLoaderEvent(shown.SetResult, LoadingScreenType.Progress, true));
        await shown.Task;
        await SceneManager.LoadAllScenesAsync(_progress);
        ShowChapterAsync().Forget(this);
    }

    private static Task StartRunAsync(CoreLogicManager logic)
    {
        var battle = logic.GetManager<BattleManager>()!;
        return battle.HasSavedSession ? battle.RestoreSessionAsync(null) : battle.StartNewBattleAsync("chapter_1", ChapterKind.Normal);
    }

    private async Task ShowChapterAsync()
    {
        EventManager.PushEvent(new SceneUpdateLoadingProgressEvent(100, LocalizationKeys.Loading.Finished));
        await Frame.Delay(0.5);
        EventManager.PushEvent(new SceneHideLoaderEvent(null));
        EventManager.PushEvent<UnblockEventSystemEvent>();
    }

    private void Report(int step)
    {
        _progress += step;
        EventManager.PushEvent(new SceneUpdateLoadingProgressEvent(_progress, LocalizationKeys.Loading.Initializing));
    }
}
