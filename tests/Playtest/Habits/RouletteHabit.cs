using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Roulette.Views;
using Embermoor.Meta.Statistics;
using Harness;

namespace Playtest.Habits;

/// <summary>Takes the gambler's spin for an intermission, or pays for one when crystals are plentiful.</summary>
internal sealed class RouletteHabit : HubErrandHabit<EquipmentRouletteWindow>
{
    private const int SpinsInThePurse = 4;

    /// <summary>Each upgrade turns the wheel again.</summary>
    private const double MostSeconds = 90;

    protected override string Person => "Gambler";

    protected override bool HasErrand(GameCore game) =>
        IsRich(game) || (!IsThrifty && (game.RouletteManager.HasAdSpin || game.RouletteManager.RemainingTime <= TimeSpan.Zero));

    protected override async Task DoErrand(GameDriver driver, EquipmentRouletteWindow window, Random random)
    {
        await driver.Click(!IsThrifty && driver.Game.RouletteManager.HasAdSpin ? "Watch" : "Spin");
        await driver.Until(() => WindowCatalog.Top is RouletteRewardOpenView, "the wheel has given a piece", MostSeconds);
        await driver.Click("Continue");
    }

    private static bool IsRich(GameCore game) => QuestPanel.Goal == GameStatistics.RouletteSpins
        ? CanPay(game, spins: 1)
        : !QuestPanel.WantsSavings && CanPay(game, SpinsInThePurse);

    private static bool CanPay(GameCore game, int spins) =>
        game.CurrencyManager.CanSpend(CurrencyType.Soft, spins * game.RouletteManager.GetSoftSpinPrice());
}
