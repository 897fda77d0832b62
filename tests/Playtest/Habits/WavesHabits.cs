using Embermoor.Core.Startup;
using Embermoor.Modes.Waves;
using Embermoor.Modes.Waves.Views;
using Harness;
using Playtest.Routes;

namespace Playtest.Habits;

/// <summary>Tries the waves when a group is open, once at each level, and trades spare amethysts for the winner's key.</summary>
internal sealed class WavesHabit : HubErrandHabit<MobsWaveEnterWindow>
{
    /// <summary>Times the chapter's number, for the mercenary's next rank.</summary>
    private const int AmethystsKept = 15;

    private int _levelOfLastTry;

    protected override string Person => "WaveGate";

    protected override bool HasErrand(GameCore game) => WantsToFight(game) || WantsKey(game);

    protected override async Task DoErrand(GameDriver driver, MobsWaveEnterWindow window, Random random)
    {
        while (WantsKey(driver.Game))
            await Buy(driver, window, "WinnerOffer/Buy");
        if (!WantsToFight(driver.Game))
            return;

        _levelOfLastTry = driver.Game.BattleManager.Progression.Level;
        if (driver.Find("LoserOffer/Buy") != null)
            await Buy(driver, window, "LoserOffer/Buy");

        await driver.Click("Yes");
        await driver.Until(() => MobsWaveController.Instance.Arena != null, "the hero is in the arena");
    }

    /// <summary>It lets one group wait until the next opens, so that it comes to a checkpoint with waves behind it.</summary>
    private bool WantsToFight(GameCore game) => game.BattleManager.Progression.Level is not (21 or 22 or 23) and var level
        && level > _levelOfLastTry && game.MobsWavesManager.IsEnoughCharacterLevelToNextWave(out _);

    private static bool WantsKey(GameCore game) => game.MobsWavesManager is var waves && waves.IsAlreadyPlayed()
        && waves.IsLastTrySuccessful() && waves.GetWinnerOfferData() is var (currency, price)
        && game.CurrencyManager.CanSpend(currency, price + AmethystsKept * Land.CurrentNumber);

    private static async Task Buy(GameDriver driver, MobsWaveEnterWindow window, string offer)
    {
        await driver.Click(offer);
        await driver.Until(() => WindowCatalog.Top != window, "the offer's reward shows");
        for (var attempt = 0; attempt < 30 && WindowCatalog.Top != window; attempt++)
        {
            await driver.Wait(1);
            await driver.CloseTop();
            await driver.Wait(0.3);
        }
    }
}

/// <summary>Fights on for as long as there are waves.</summary>
internal sealed class WavesCheckpointHabit : WindowHabit<MobsWaveContinueView>
{
    public override async Task Run(GameDriver driver, Random random)
    {
        await driver.Click("GoOn");
        await driver.WaitFor<MobsWaveOfferOfHealingView>();
        var hero = driver.Game.BattleManager.Player;
        await driver.Click(!IsThrifty && hero.Health < hero.MaxHP / 2 ? "HealingView/Yes" : "HealingView/No");
        await driver.Until(() => !MobsWaveWindow.Instance.IsWaitingPlayer, "the run goes on", seconds: 20);
    }
}
