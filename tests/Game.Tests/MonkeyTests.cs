using Embermoor.Battle.World;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Harness.Monkey;
using Harness.Saves;

namespace Game.Tests;

public class MonkeyTests
{
    private static readonly Dictionary<string, Action<GameCore>> Plants = new()
    {
        ["logged: Planted"] = _ => Log.Error("Planted"),
        ["stuck: a pause"] = game => game.PauseManager.Hold(),
        ["stuck: the hero doesn't walk"] =
            _ => Clock.Real.Every(0.01, () => BattleController.Instance.PlayerController.SetSteerable(false)),
        ["the balance of Hard is negative"] = Overdraw,
    };

    public static TheoryData<string> Faults => [.. Plants.Keys];

    [Theory]
    [MemberData(nameof(Faults))]
    public void The_monkey_finds_a_planted_fault(string fault) =>
        Assert.Contains(Play(Plants[fault]).Faults, found => found.StartsWith(fault));

    [Fact]
    public void What_is_saved_only_on_the_way_out_is_lost_in_a_kill()
    {
        var report = new MonkeyReport();
        var hats = new HatsSavedOnQuit();

        new MonkeyRun(seed: 1, SaveAge.Middle, report) { Goods = [hats], OnStarted = hats.Buy }.Play(minutes: 0.1);

        Assert.StartsWith("paid for and lost: hats", Assert.Single(report.Faults));
    }

    [Fact]
    public void What_is_never_saved_is_missed_after_a_kill_though_nobody_paid_for_it()
    {
        var report = new MonkeyReport();

        new MonkeyRun(seed: 1, SaveAge.Middle, report) { Goods = [new HatsOfTheFirstGame()] }.Play(minutes: 0.1);

        Assert.StartsWith("not saved for a minute: hats", Assert.Single(report.Faults));
    }

    [Fact]
    public void Whatever_waits_for_the_time_of_a_wrong_clock_is_seen_until_the_game_has_limited_it()
    {
        using var host = new HeadlessHost();
        var game = host.StartGame();
        var clock = new WrongClock(new Random(1));

        Assert.Contains("stays shut after a wrong clock: DailyQuestsManager _state NextRestartDate", GoAheadAndBack(frames: 0));
        Assert.Empty(GoAheadAndBack(frames: 1));

        IEnumerable<string> GoAheadAndBack(int frames)
        {
            host.ClockShift += clock.Turn();
            host.RunSeconds(1);
            host.ClockShift += clock.Turn();
            host.RunFrames(frames);
            return clock.FindWhatStaysShut(game);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_gift_that_every_start_repeats_and_goods_saved_without_their_payment_are_gained_by_a_kill(bool isBought)
    {
        var report = new MonkeyReport();

        // A jump of the clock may hide it in one game.
        for (var seed = 1; seed <= 10 && !report.Faults.Any(); seed++)
        {
            var hats = new HatsSavedAtOnce(isBought);
            new MonkeyRun(seed, SaveAge.Middle, report) { Goods = [hats], OnStarted = hats.Get }.Play(minutes: 0.1);
        }

        Assert.Contains(report.Faults, fault => fault.StartsWith("gained by a kill: hats"));
    }

    [Fact]
    public void Sound_purchases_raise_no_alarm_and_a_seed_repeats_the_run()
    {
        List<string> first = [], second = [];

        var report = Play(BuyMaterial, minutes: 0.5, first.Add);
        Play(BuyMaterial, minutes: 0.5, second.Add);

        Assert.Empty(report.Faults);
        Assert.True(report is { Payments: > 0, Kills: > 1 });
        Assert.Equal(first, second);
    }

    private static MonkeyReport Play(Action<GameCore> onStarted, double minutes = 0.1, Action<string>? onAction = null)
    {
        var report = new MonkeyReport { OnAction = onAction };
        new MonkeyRun(seed: 1, SaveAge.Middle, report) { OnStarted = onStarted }.Play(minutes);
        return report;
    }

    private static void Pay(GameCore game) =>
        game.CurrencyManager.TryToSpendCurrency(CurrencyType.Hard, 10, CurrencySpendSource.ChestPackPurchase, "");

    private static void BuyMaterial(GameCore game)
    {
        Pay(game);
        game.InventoryManager.AddMaterials(game.InventoryManager.GetMaterials()[0].State.ID, 1);
    }

    private static void Overdraw(GameCore game)
    {
        game.StateProvider.TryGetState<CurrencyState>(typeof(CurrencyManager), out var wallet);
        wallet!.CurrencyAmount[CurrencyType.Hard] = -1_000_000;
        wallet.MarkChanged();
        game.StateProvider.RegisterState(typeof(CurrencyManager), wallet);
        game.StateProvider.Save(async: false);
    }

    private sealed class HatsSavedAtOnce(bool isBought) : IGoods
    {
        private readonly HashSet<GameCore> _starts = [];
        private int _bought;

        public IEnumerable<(string Name, long Amount)> Count(GameCore game)
        {
            _starts.Add(game);
            return [("hats", isBought ? _bought : _starts.Count)];
        }

        /// <summary>In every frame, so that the last payments are not saved.</summary>
        public void Get(GameCore game) => Clock.Real.Every(0.01, () =>
        {
            if (game.CurrencyManager.TryToSpendCurrency(CurrencyType.Soft, 1, CurrencySpendSource.ChestPackPurchase, ""))
                _bought++;
        });
    }

    private sealed class HatsOfTheFirstGame : IGoods
    {
        private GameCore? _first;

        public IEnumerable<(string Name, long Amount)> Count(GameCore game) => [("hats", game == (_first ??= game) ? 1 : 0)];
    }

    private sealed class HatsSavedOnQuit : IGoods
    {
        private GameCore? _buyer;

        private static string HatFile => Path.Combine(Folders.Data, "hat");

        public IEnumerable<(string Name, long Amount)> Count(GameCore game) => [("hats", game == _buyer || File.Exists(HatFile) ? 1 : 0)];

        public void Buy(GameCore game)
        {
            Pay(game);
            game.StateProvider.Save(async: false);
            _buyer = game;
            Application.OnQuitting += () => File.WriteAllText(HatFile, "");
        }
    }
}
