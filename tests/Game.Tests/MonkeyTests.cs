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
        ["stuck: the hero doesn't walk"] = _ => Clock.Real.Every(0.01, () => BattleController.Instance.PlayerController.SetSteerable(false)),
        ["the balance of Hard is negative"] = Overdraw,
        ["paid for and lost: scroll"] = game => Buy(game, savesInBetween: true),
    };

    public static TheoryData<string> Faults => [.. Plants.Keys];

    [Theory]
    [MemberData(nameof(Faults))]
    public void The_monkey_finds_a_planted_fault(string fault) =>
        Assert.Contains(Play(Plants[fault]).Faults, found => found.StartsWith(fault));

    [Fact]
    public void A_kill_that_undoes_a_whole_purchase_is_no_fault_and_a_seed_repeats_the_run()
    {
        List<string> first = [], second = [];

        var report = Play(game => Buy(game, savesInBetween: false), minutes: 0.5, first.Add);
        Play(game => Buy(game, savesInBetween: false), minutes: 0.5, second.Add);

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

    private static void Buy(GameCore game, bool savesInBetween)
    {
        game.CurrencyManager.TryToSpendCurrency(CurrencyType.Hard, 10, CurrencySpendSource.ChestPackPurchase, "");
        if (savesInBetween)
            game.StateProvider.Save(async: false);
        game.InventoryManager.AddMaterials(game.InventoryManager.GetMaterials().First(stack => stack.State.ID.StartsWith("scroll")).State.ID, 1);
    }

    private static void Overdraw(GameCore game)
    {
        game.StateProvider.TryGetState<CurrencyState>(typeof(CurrencyManager), out var wallet);
        wallet!.CurrencyAmount[CurrencyType.Hard] = -5;
        wallet.MarkChanged();
        game.StateProvider.RegisterState(typeof(CurrencyManager), wallet);
        game.StateProvider.Save(async: false);
    }
}
