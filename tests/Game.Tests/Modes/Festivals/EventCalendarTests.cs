using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.Run;
using Embermoor.Engine;
using Embermoor.Meta.Achievements;
using Embermoor.Meta.DailyQuests;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Statistics;
using Embermoor.Modes.Festivals;
using Embermoor.Modes.RecurringEvents;
using static Embermoor.Modes.Festivals.FestivalMiniGamesManager;

namespace Game.Tests.Modes.Festivals;

/// <summary>The rules of festivals and recurring events. The clock starts on Tuesday, 10 March, during a festival.</summary>
public sealed class EventCalendarTests : IDisposable
{
    private const string Skin = "festival_warden_solstice";

    private readonly HeadlessCore _core = new();

    private FestivalManager Festival => _core.Get<FestivalManager>();
    private RecurringEventsManager Hunt => _core.Get<RecurringEventsManager>();
    private FestivalMiniGamesManager Games => _core.Get<FestivalMiniGamesManager>();
    private CurrencyManager Wallet => _core.Get<CurrencyManager>();

    public void Dispose() => _core.Dispose();

    [Theory, InlineData(true), InlineData(false)]
    public void Every_month_of_three_years_has_a_fresh_festival_and_a_fresh_event(bool staysOpen)
    {
        using var host = Start();
        var themes = new HashSet<string>();
        for (var month = 0; month < 36; month++)
        {
            GoTo(new DateTime(2026, 4, 1 + month % 10, 12, 0, 0).AddMonths(month), staysOpen);
            Assert.Equal(0, Wallet.GetCurrencyAmount(CurrencyType.RecurringCurrency));
            Assert.True(Hunt.TryGetRemainingTime(out var left) && left > TimeSpan.Zero && left < TimeSpan.FromDays(7));
            Assert.True(Festival.IsFestivalAchievementsActive());
            Assert.False(Festival.IsAvailableReward() || Hunt.IsAvailableReward());
            themes.Add(Hunt.ActiveEvent!.Data.EventLocalizationKey);

            Count(GameStatistics.KillBoss, 8);
            Assert.True(Claim(Festival) && Claim(Hunt));
            Assert.True(Festival.TryExchange(Festival.GetExchangeData()[0].ID) && Hunt.TryExchange(Hunt.GetExchangeData()[0].ID));
            Assert.Equal(10, Wallet.GetCurrencyAmount(CurrencyType.RecurringCurrency));
        }

        Assert.Equal((3, 36 * 50), (themes.Count, Festival.MilestoneProgress));
    }

    [Fact]
    public void An_event_runs_to_its_last_moment_and_the_next_is_counted_down()
    {
        using var host = Start();
        var (started, completed) = (Record<StartRecurringInGameEvent>(), Record<CompleteRecurringInGameEvent>());
        var first = Hunt.CurrentEventId;
        GoTo(new DateTime(2026, 3, 15, 22, 0, 0));
        Assert.True(Hunt.HasNotWatchedEvent());

        _core.Pass(TimeSpan.FromHours(1));
        Assert.Equal((first, false), (Assert.Single(completed).EventId, Hunt.HasNotWatchedEvent()));
        Assert.Equal((true, TimeSpan.FromHours(5)), (Hunt.TryGetRemainingTime(out var left), left));
        Assert.Empty(Hunt.GetExchangeData());

        _core.Pass(left);
        Assert.Empty(started);
        _core.Pass(TimeSpan.FromSeconds(1));
        Assert.Equal("wisp_week@2026-03-16", Assert.Single(started).EventId);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_clock_that_ran_ahead_for_a_while_leaves_tokens_and_challenges_as_they_were(bool staysOpen)
    {
        using var host = Start();
        var today = _core.Clock.Now.UtcDateTime;
        var exchange = Hunt.GetExchangeData()[0].ID;
        Count(GameStatistics.KillBoss, 8);
        Assert.True(Claim(Festival) && Claim(Hunt) && Hunt.TryExchange(exchange));
        var (tokens, left) = (Wallet.GetCurrencyAmount(CurrencyType.RecurringCurrency), Hunt.FindExchangeState(exchange)!.AvailableCount);
        Assert.True(tokens > 0);

        foreach (var days in new[] { 7, 0, 31, 0, 365, 0 })
        {
            GoTo(today.AddDays(days), staysOpen);
            _core.Pass(TimeSpan.Zero);
            Assert.Equal(days == 0 ? tokens : 0, Wallet.GetCurrencyAmount(CurrencyType.RecurringCurrency));
        }

        Assert.Equal(left, Hunt.FindExchangeState(exchange)!.AvailableCount);
        Assert.False(Claim(Festival) || Claim(Hunt));
        Count(GameStatistics.KillBoss, 8);
        Assert.False(Claim(Festival) || Claim(Hunt));
    }

    [Fact]
    public void An_event_waits_for_its_level_and_announces_each_challenge_once()
    {
        using var host = Start();
        _core.Reopen();
        StartRun(level: 21);
        Assert.False(Hunt.HasActiveEvent);
        StartRun(level: 22);
        Hunt.WatchEvent();
        var (begun, done) = (Record<StartRecurringInGameEventTask>(), Record<CompleteRecurringInGameEventTask>());

        Count(GameStatistics.KillBoss, 7);
        Assert.Equal((false, 1, 0), (Hunt.HasNotWatchedEvent(), begun.Count, done.Count));
        Count(GameStatistics.KillBoss, 1);
        Assert.Equal((true, true, 1, 1), (Hunt.HasNotWatchedEvent(), Hunt.HasNotWatchedEvent(), begun.Count, done.Count));
    }

    [Fact]
    public void The_exchanger_outlasts_the_challenges_and_the_games()
    {
        using var host = Start();
        var finished = Record<FinishFestivalEvent>();
        Count(GameStatistics.KillBoss, 8);
        Wallet.AddCurrencyAmount(CurrencyType.FestivalCurrency, 1000, null);
        var entry = Festival.GetExchangeData()[0].ID;

        GoTo(new DateTime(2026, 3, 12, 23, 59, 0));
        Assert.False(Claim(Festival) || Games.IsMiniGameEnterAvailable(MiniGameType.Pinata));
        Assert.True(Festival.TryExchange(entry));

        _core.Pass(TimeSpan.FromSeconds(1));
        Assert.Equal((1, false), (finished.Count, Festival.TryExchange(entry)));
        Assert.Equal(950, Wallet.GetCurrencyAmount(CurrencyType.FestivalCurrency));
    }

    [Fact]
    public void Exchanges_and_milestones_pay_once_and_outlive_a_kill()
    {
        using var host = Start();
        var key = Festival.GetExchangeData()[0].ID;
        Assert.False(Festival.TryExchange(key));
        Wallet.AddCurrencyAmount(CurrencyType.FestivalCurrency, 1000, null);
        Assert.Equal([true, true, true, false, true], new[] { key, key, key, key, Skin }.Select(Festival.TryExchange).ToArray());
        var gold = Wallet.GetCurrencyAmount(CurrencyType.Hard);
        foreach (var milestone in new[] { "milestone_100", "milestone_100", "milestone_600" })
            Festival.OpenMilestoneReward(milestone);

        _core.Reopen();
        Assert.Equal(550, Wallet.GetCurrencyAmount(CurrencyType.FestivalCurrency));
        Assert.Equal(gold + 60, Wallet.GetCurrencyAmount(CurrencyType.Hard));
        Assert.Equal(3, _core.Get<ShopManager>().GetChestKeyAmount(ChestKeyType.Rich));
        Assert.True(_core.Get<HeroesSkinsManager>().IsBought("warden_solstice"));

        GoTo(new DateTime(2026, 4, 2, 0, 0, 0));
        Assert.False(Festival.TryExchange(Skin));
        Assert.Equal(
            [RewardStatus.Collected, RewardStatus.Opened, RewardStatus.Closed],
            Festival.GetMilestoneData().Take(3).Select(chest => chest.Status));
    }

    [Fact]
    public void Challenges_count_from_the_level_that_shows_them()
    {
        using var host = new HeadlessHost();
        StartRun(level: 23);
        Count(GameStatistics.KillBoss, 8);
        _core.Events.PushEvent(new LevelChangedEvent(23, 24));
        Assert.False(Festival.IsAvailableReward());

        Count(GameStatistics.KillBoss, 8);
        _core.Events.PushEvent(new LevelChangedEvent(24, 25));
        Assert.True(Claim(Festival));
    }

    [Fact]
    public void A_skin_from_elsewhere_is_not_sold_again()
    {
        using var host = Start();
        Wallet.AddCurrencyAmount(CurrencyType.FestivalCurrency, 1000, null);
        Assert.Equal(1, Festival.GetAvailableExchangeCount(Skin));
        _core.Get<HeroesSkinsManager>().ApplyReward(["warden_solstice"]);

        Assert.Equal((0, 1, false), (Festival.GetAvailableExchangeCount(Skin), Festival.GetMaxExchangeCount(Skin), Festival.TryExchange(Skin)));
        Assert.Equal(1000, Wallet.GetCurrencyAmount(CurrencyType.FestivalCurrency));
    }

    [Fact]
    public void A_game_opens_again_at_midnight_but_not_for_a_clock_that_is_set_back()
    {
        using var host = Start();
        GoTo(new DateTime(2026, 4, 5, 23, 59, 0));
        Games.Enter(MiniGameType.HideAndSeek);
        Games.SetHideAndSeekProgress(4);

        GoTo(new DateTime(2026, 3, 9, 12, 0, 0));
        Assert.Equal((false, 4), (Games.IsMiniGameEnterAvailable(MiniGameType.HideAndSeek), Games.GetHideAndSeekCompleteCount()));

        GoTo(new DateTime(2026, 4, 6, 0, 0, 0));
        Assert.Equal((true, 0), (Games.IsMiniGameEnterAvailable(MiniGameType.HideAndSeek), Games.GetHideAndSeekCompleteCount()));
    }

    [Fact]
    public void Definitions_with_fixed_dates_run_once_under_their_own_ids()
    {
        using var host = Start();
        Wallet.AddCurrencyAmount(CurrencyType.RecurringCurrency, 7, null);
        _core.SaveAndReopen(definitions: """
            {
              "FestivalDataContainer": {
                "commonData": [{ "start": "10/03/2026 00:00", "end": "20/03/2026 00:00", "exchangerEnd": "21/03/2026 00:00" }]
              },
              "RecurringEventsDataContainer": {
                "commonData": { "repeatEveryDays": 0 },
                "dateLimits": [{ "id": "bat_week", "start": "01/03/2026 00:00", "end": "20/03/2026 00:00" }]
              }
            }
            """);
        StartRun(level: 30);
        Assert.Equal(("bat_week", "festival_monsters"), (Hunt.CurrentEventId, Festival.GetAchievementsProgress()[0].Id));

        GoTo(new DateTime(2026, 4, 15, 0, 0, 0));
        Assert.Equal((false, false), (Hunt.TryGetRemainingTime(out _), Festival.IsFestivalExchangerActive()));
        Assert.Equal(7, Wallet.GetCurrencyAmount(CurrencyType.RecurringCurrency));
    }

    [Fact]
    public void A_weekly_event_goes_on_when_the_clock_is_set_back_after_its_end()
    {
        GoTo(new DateTime(2026, 5, 20, 0, 0, 0));
        var id = Hunt.CurrentEventId;
        Assert.True(Hunt.TryGetRemainingTime(out var left));

        _core.Pass(left + TimeSpan.FromMinutes(1));
        Assert.False(Hunt.HasActiveEvent);

        _core.Pass(-TimeSpan.FromHours(1));
        _core.Pass(TimeSpan.Zero);
        Assert.Equal(id, Hunt.CurrentEventId);
    }

    private static bool Claim(IAchievementList list) => list.GetAchievementsProgress().Any(holder => list.TryClaim(holder, ""));

    private void Count(GameStatistics statistic, int amount) =>
        _core.Get<StatisticsManager>().StatisticsObserver.IncreaseStatistic(statistic, amount);

    private List<T> Record<T>() where T : struct, IEvent
    {
        var heard = new List<T>();
        _core.Events.SubscribeTo<T>(heard.Add);
        return heard;
    }

    private HeadlessHost Start()
    {
        var host = new HeadlessHost();
        StartRun(level: 30);
        return host;
    }

    private void StartRun(int level)
    {
        var run = _core.Get<BattleManager>();
        if (run.Progression == null)
            run.StartNewBattleAsync("chapter_1", ChapterKind.Normal);

        run.Progression!.State.Level = level;
        _core.Pass(TimeSpan.Zero);
    }

    private void GoTo(DateTime moment, bool staysOpen = true)
    {
        var way = new DateTimeOffset(moment, TimeSpan.Zero) - _core.Clock.Now;
        if (staysOpen)
            _core.Pass(way);
        else
            _core.SaveAndReopen(way);

        StartRun(level: 30);
    }
}
