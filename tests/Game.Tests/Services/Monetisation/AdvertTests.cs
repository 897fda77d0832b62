using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Memory;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Shop;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.Services.Monetisation.Adverts.AppOpen;
using Embermoor.Services.Monetisation.Adverts.Provider;
using Embermoor.Services.Monetisation.Country;
using Embermoor.Services.Monetisation.Store;
using Newtonsoft.Json;

namespace Game.Tests.Services.Monetisation;

public class AdvertTests
{
    private static readonly TimeSpan PastTheCooldown = TimeSpan.FromSeconds(601);

    private readonly List<string> _heard = [];

    [Theory]
    [InlineData(AdAnswer.Complete, "watched 1, True, complete Roulette 7")]
    [InlineData(AdAnswer.CloseEarly, "False")]
    [InlineData(AdAnswer.Fail, "False")]
    [InlineData(AdAnswer.Never, "False")]
    public void A_rewarded_advert_is_answered_once_and_gives_the_game_back(AdAnswer answer, string expected)
    {
        using var core = new HeadlessCore();
        using var host = new HeadlessHost();
        Start(core, host);
        (core.Ads.Answer, core.Ads.Delay, core.Ads.AnswersTwice) = (answer, 1, true);

        Assert.True(Ask(core));
        host.RunSeconds(0.5);
        Assert.True(core.Get<PauseManager>().IsPaused);
        Assert.Empty(_heard);
        host.RunSeconds(130);

        Assert.Equal(expected, string.Join(", ", _heard));
        Assert.False(core.Get<PauseManager>().IsPaused);
        Assert.True(Ask(core));
    }

    [Fact]
    public void A_service_that_throws_leaves_nothing_paused_or_blocked()
    {
        using var core = new HeadlessCore();
        using var host = new HeadlessHost();
        using var expected = Log.Expect("The scripted service broke");
        Start(core, host);
        core.Get<AdvertisementManager>().ShowingRewardedChanged += isShowing => _heard.Add($"blocked {isShowing}");
        core.Ads.Throws = true;

        Ask(core);
        host.RunFrames(5);

        Assert.Equal(["blocked True", "blocked False", "False"], _heard);
        Assert.False(core.Get<PauseManager>().IsPaused);
    }

    [Fact]
    public void A_window_that_closes_during_the_advert_takes_its_pause_with_it()
    {
        using var host = new HeadlessHost();
        var game = host.StartGame(_ => GameCore.Instance.AdService = new ScriptedAdService { Delay = 0.2 });
        var window = game.PauseManager.Hold();

        Assert.True(Ask(game.AdvertisementManager));
        host.RunFrames(4);
        window.Dispose();
        Assert.Equal(0, Time.Scale);
        host.RunSeconds(1);

        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void Without_an_advert_to_show_the_caller_hears_no_at_once()
    {
        using var core = new HeadlessCore();
        using var host = new HeadlessHost();
        Assert.False(Ask(core));

        Start(core, host);
        core.Get<AdvertisementManager>().IsCheatOff = true;
        Assert.False(Ask(core));

        core.Get<AdvertisementManager>().IsCheatOff = false;
        Assert.True(Ask(core));
        Assert.False(Ask(core));
        Assert.Equal(["False", "False", "False"], _heard);

        host.RunSeconds(1);
        Assert.Single(core.Ads.Shown);
    }

    [Theory]
    [InlineData("no ads", "", true, true)]
    [InlineData("pass", "HasBattlePassSkipRewarded", true, false)]
    [InlineData("pass", "HasBattlePassDisableInterstitials", false, true)]
    [InlineData("pass", "HasSubscriptionSkipRewarded", false, false)]
    [InlineData("subscription", "HasSubscriptionSkipRewarded", true, false)]
    [InlineData("subscription", "HasSubscriptionDisableInterstitials", false, true)]
    [InlineData("subscription", "HasBattlePassDisableInterstitials", false, false)]
    [InlineData("nothing", "HasBattlePassSkipRewarded", false, false)]
    public void Purchases_spare_the_adverts_that_the_definitions_name(string owned, string rule, bool skipsRewarded, bool skipsInterstitial)
    {
        using var core = new HeadlessCore(
            $$"""
            { "CommonData": { "advertisingCommonData": {
                "HasBattlePassDisableInterstitials": false, "HasSubscriptionDisableInterstitials": false, "{{rule}}": true } } }
            """,
            [.. typeof(IManager).Assembly.GetTypes(), typeof(Rights)]);
        using var host = new HeadlessHost();
        Start(core, host);
        core.Pass(PastTheCooldown);
        LoadInterstitial(core, host);
        (core.Get<Rights>().HasBoughtBattlePass, core.Get<Rights>().HasSubscription) = (owned == "pass", owned == "subscription");
        if (owned == "no ads")
            BuyNoAds(core, host);

        Assert.Equal(!skipsInterstitial, core.Get<AdvertisementManager>().CanShowInterstitial(AdvertisementManager.Interstitial));
        Assert.True(Ask(core));
        Assert.Equal(skipsRewarded ? ["watched 1", "True"] : [], _heard);
        host.RunSeconds(1);
        Assert.Equal(skipsRewarded ? 0 : 1, core.Ads.Shown.Count);
    }

    [Fact]
    public void Interstitials_wait_after_the_start_and_after_every_advert()
    {
        using var core = new HeadlessCore();
        using var host = new HeadlessHost();
        Start(core, host);
        core.Events.SubscribeTo<InterstitialAdCompletedEvent>(_ => _heard.Add("interstitial"));
        Assert.False(TryInterstitial());

        core.Pass(PastTheCooldown);
        Assert.True(TryInterstitial());
        Assert.Empty(_heard);
        host.RunFrames(2);
        Assert.Equal(["watched 1", "True", "interstitial"], _heard);
        Assert.False(TryInterstitial());

        core.Pass(PastTheCooldown);
        Ask(core);
        host.RunSeconds(1);
        Assert.False(TryInterstitial());

        core.Pass(PastTheCooldown);
        _heard.Clear();
        core.Ads.Answer = AdAnswer.Fail;
        Assert.True(TryInterstitial());
        host.RunFrames(2);
        Assert.Equal(["False"], _heard);

        bool TryInterstitial()
        {
            LoadInterstitial(core, host);
            return core.Get<AdvertisementManager>().TryToShowInterstitial(AdvertisementManager.Interstitial, Note);
        }
    }

    [Fact]
    public void Allowances_run_down_to_zero_are_saved_and_refill_with_the_day()
    {
        using var core = new HeadlessCore("""{ "CommonData": { "advertisingData": { "_amountAdsHardCurrency": 2 } } }""");
        var gold = core.Get<CurrencyManager>().GetCurrencyAmount(CurrencyType.Hard);
        for (var i = 0; i < 3; i++)
            core.Get<AdvertisementManager>().OnHardCurrencyByAdsShowed(10);

        Assert.False(core.Get<AdvertisementManager>().ExtraRvRewardUsed());
        core.SaveAndReopen();
        var adverts = core.Get<AdvertisementManager>();
        Assert.Equal((0, true), (adverts.CountAvailableShowCurrencyAd, adverts.ExtraRvRewardUsed()));
        Assert.Equal(gold + 30, core.Get<CurrencyManager>().GetCurrencyAmount(CurrencyType.Hard));

        adverts.DayRestored += () => _heard.Add($"{adverts.CountAvailableShowCurrencyAd}");
        core.Pass(TimeSpan.FromHours(25));
        Assert.Equal(["2"], _heard);
    }

    [Fact]
    public void Offers_keep_their_distance_and_the_end_of_a_run_has_an_advert_only_with_additional_ones()
    {
        using var core = new HeadlessCore("""{ "CommonData": { "advertisingData": { "_rewardedEndGameRunChance": 1 } } }""");
        using var host = new HeadlessHost();
        host.Wait(core.Get<BattleManager>().StartNewBattleAsync("chapter_1", ChapterKind.Normal));
        var adverts = core.Get<AdvertisementManager>();

        adverts.OfferCounter++;
        Assert.Equal((false, false), (adverts.CanShowOffer, adverts.CanShowRewardedEndGameRun()));

        core.Pass(PastTheCooldown);
        core.Config.AdditionalAds = true;
        Assert.Equal((true, true), (adverts.CanShowOffer, adverts.CanShowRewardedEndGameRun()));
    }

    [Theory]
    [InlineData(true, 1, "NO", true)]
    [InlineData(false, 1, "NO", false)]
    [InlineData(true, 2, "NO", false)]
    [InlineData(true, 1, "no", false)]
    [InlineData(true, 1, "SE", false)]
    [InlineData(true, 1, null, false)]
    public void The_banner_needs_its_switch_the_level_and_a_listed_country(bool isEnabled, int level, string? country, bool shows)
    {
        using var core = new HeadlessCore($$"""
            { "BannersDataContainer": {
                "commonData": { "BannerEnabled": {{(isEnabled ? "true" : "false")}}, "LevelToStartBanner": {{level}} },
                "bannersGroups": [ { "id": "off", "Geos": [ "SE" ] }, { "id": "on", "Geos": [ "NO", "" ], "IsActive": true } ] } }
            """);
        using var host = new HeadlessHost();
        core.StartServices(host);
        if (country != null)
            core.Get<UserIpManager>().SetUserCountryInfo(country);

        Assert.Equal(shows, core.Get<AdvertisementManager>().CanShowBanner());
    }

    [Fact]
    public void The_third_start_of_a_day_asks_for_an_app_open_advert()
    {
        using var core = new HeadlessCore(
            """{ "AppOpenDataContainer": { "loadingData": { "IsActive": true, "ShowAfterReEntryForTheDay": 2, "Cooldown": 100 } } }""");

        bool[] asked = [.. new[] { 0, 200, 1, 1, 101, 86_400 }.Select(secondsAway =>
        {
            if (secondsAway > 0)
                core.SaveAndReopen(TimeSpan.FromSeconds(secondsAway));

            var wasAsked = false;
            core.Events.SubscribeTo<ShowAppOpenEvent>(_ => wasAsked = true);
            core.Get<AdvertisementManager>().TryToShowAppOpenAd();
            return wasAsked;
        })];

        Assert.Equal([false, false, true, false, true, false], asked);
    }

    [Fact]
    public void The_fourth_return_or_a_long_absence_allows_an_advert_until_no_ads_is_bought()
    {
        using var core = new HeadlessCore(
            """{ "AppOpenDataContainer": { "reOpenData": { "IsActive": true, "Cooldown": 100, "ReOpenCountBeforeShowing": 3 } } }""");
        using var host = new HeadlessHost();
        core.StartServices(host);
        var rules = core.Get<AppOpenManager>();

        Assert.Equal([false, false, false, true, true], Enumerable.Range(0, 5).Select(_ => rules.CanShowAppOpenOnReOpen()));

        rules.ResetData();
        rules.SetAppPauseTime();
        core.Pass(TimeSpan.FromSeconds(101));
        Assert.True(rules.CanShowAppOpenOnReOpen());

        BuyNoAds(core, host);
        Assert.False(rules.CanShowAppOpenOnReOpen());
    }

    [Fact]
    public void Returning_to_the_game_is_counted_except_around_a_purchase_of_no_ads()
    {
        using var host = new HeadlessHost();
        var store = new ScriptedStore { Failure = PurchaseFailureReason.UserCancelled };
        var game = host.StartGame(_ => GameCore.Instance.PlatformStore = store);
        var provider = new ProviderWithAppOpen();
        game.AdvertisementManager.SetProvider(provider);
        var rules = game.CoreLogicManager.GetManager<AppOpenDataContainer>()!.ReOpenData;
        JsonConvert.PopulateObject("""{ "IsActive": true, "ReOpenCountBeforeShowing": 0 }""", rules);

        game.CoreLogicManager.GetManager<NoAdsManager>()!.BuyNoAdsInAppPurchase("no_ads");
        host.RunSeconds(0.5);
        LeaveAndReturn();
        Assert.Equal(0, provider.Shown);

        host.RunSeconds(1);
        LeaveAndReturn();
        Assert.Equal(1, provider.Shown);

        void LeaveAndReturn()
        {
            host.SetPaused(true);
            host.SetPaused(false);
            host.RunFrames(2);
        }
    }

    [Fact]
    public void Failed_loads_are_retried_ever_more_slowly_until_one_works()
    {
        using var host = new HeadlessHost();
        var service = new ScriptedAdService { FailsToLoad = true };
        var provider = new MediationAdsProvider(service, new EventManager());
        host.Wait(provider.InitializeAsync());

        host.RunSeconds(200);
        Assert.Equal([2, 4, 8, 16, 32, 64, 64], Waits());

        service.FailsToLoad = false;
        host.RunUntil(provider.CanShowRewarded, 70);
        service.FailsToLoad = true;
        service.LoadTimes.Clear();
        provider.ShowRewarded(Note, AdvertisementManager.VideoRewarded);
        host.RunSeconds(3);
        Assert.Equal([2], Waits());

        IEnumerable<int> Waits() => service.LoadTimes.Zip(service.LoadTimes.Skip(1), (a, b) => (int)(b - a));
    }

    [Theory]
    [InlineData(PlatformKind.Android, 250, false)]
    [InlineData(PlatformKind.Android, 251, true)]
    [InlineData(PlatformKind.Desktop, 250, true)]
    public void A_phone_that_is_nearly_full_loads_no_advert(PlatformKind platform, long freeMegabytes, bool loads)
    {
        using var host = new HeadlessHost();
        (Device.Platform, Device.FreeStorage) = (platform, freeMegabytes << 20);
        var events = new EventManager();
        events.SubscribeTo<NotEnoughDiskSpaceToLoadAds>(e => _heard.Add($"{e.CurrentMemory}"));
        var provider = new MediationAdsProvider(new ScriptedAdService(), events);

        host.Wait(provider.InitializeAsync());
        host.RunFrames(2);

        Assert.Equal(loads, provider.CanShowRewarded());
        Assert.Equal(loads ? [] : ["250"], _heard);
    }

    [Fact]
    public void Services_that_answer_late_or_never_do_not_hold_up_the_start()
    {
        using var host = new HeadlessHost();
        var game = host.StartGame(_ => (GameCore.Instance.AdService, GameCore.Instance.PlatformStore) =
            (new ScriptedAdService { Delay = 20 }, new ScriptedStore { IsSilent = true }));
        Assert.False(Ask(game.AdvertisementManager));
        Assert.False(game.IapManager.IsInitialized);

        host.RunSeconds(41);

        Assert.True(Ask(game.AdvertisementManager));
    }

    [Fact]
    public void The_start_clears_the_advert_cache_and_nothing_else()
    {
        using var host = new HeadlessHost();
        // A start that chooses a group empties the download cache.
        Preferences.SetText("PlayerPrefsGroupIdKey", "default");
        string[] kept = ["SaveData/a.bak", "Logs/old.txt", "notes.json", "DownloadedFilesCache/other.bytes", "Cache/Other/file"];
        foreach (var file in kept.Append("Cache/Adverts/videos/old.mp4").Select(name => Path.Combine(Folders.Data, name)))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, "{}");
        }

        if (!OperatingSystem.IsWindows())
            Directory.CreateSymbolicLink(Path.Combine(AdNetworkCacheCleaner.Folder, "link"), Folders.Data);

        host.StartGame();

        Assert.False(Directory.Exists(AdNetworkCacheCleaner.Folder));
        Assert.All(kept, name => Assert.True(File.Exists(Path.Combine(Folders.Data, name)), name));
    }

    private void Start(HeadlessCore core, HeadlessHost host)
    {
        core.StartServices(host);
        core.Events.SubscribeTo<AdsWatchedEvent>(e => _heard.Add($"watched {e.Count}"));
        core.Events.SubscribeTo<RewardedAdComplete>(e => _heard.Add($"complete {e.AdvertisingPlacementType} {e.Amount}"));
    }

    private static void LoadInterstitial(HeadlessCore core, HeadlessHost host)
    {
        core.Get<AdvertisementManager>().CanShowInterstitial(AdvertisementManager.Interstitial);
        host.RunFrames(2);
    }

    private static void BuyNoAds(HeadlessCore core, HeadlessHost host)
    {
        core.Get<NoAdsManager>().BuyNoAdsInAppPurchase("no_ads");
        host.RunFrames(5);
    }

    private bool Ask(HeadlessCore core) => Ask(core.Get<AdvertisementManager>());

    private bool Ask(AdvertisementManager adverts) =>
        adverts.TryToShowRewarded(AdvertisementManager.VideoRewarded, Note, AdvertisingPlacementType.Roulette, TypeReward.RouletteSpin, 7);

    private void Note(bool result) => _heard.Add($"{result}");

    private sealed class ProviderWithAppOpen : IAdvertisementProvider
    {
        public int Shown { get; private set; }
        public bool BannerEnabled { get; set; }

        public bool CanShowAppOpen() => true;
        public void ShowAppOpen() => Shown++;
        public void ShowAppOpenWithLoad() => Shown++;
        public Task InitializeAsync() => Task.CompletedTask;
        public bool CanShowRewarded() => false;
        public bool CanShowInterstitial() => false;
        public void ShowRewarded(Action<bool> callback, string placementName) { }
        public void ShowInterstitial(Action<bool> callback) { }
        public void LoadInterstitial() { }
        public void ClearCache() { }
    }

    private sealed class Rights(IStateProvider state, ILog log, EventManager events)
        : Manager(state, log, events), IBattlePassRight, ISubscriptionRight
    {
        public bool HasBoughtBattlePass { get; set; }
        public bool HasSubscription { get; set; }
    }
}
