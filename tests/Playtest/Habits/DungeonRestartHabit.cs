using Embermoor.Core.Startup;
using Embermoor.Modes.Dungeons;
using Harness;

namespace Playtest.Habits;

/// <summary>Takes the second chance for an intermission and refuses it, by turns.</summary>
internal sealed class DungeonRestartHabit : WindowHabit<DungeonRestartWindow>
{
    private bool _accepts;

    public override async Task Run(GameDriver driver, Random random)
    {
        var (window, dungeons) = (await driver.WaitFor<DungeonRestartWindow>(), DungeonsController.Instance);
        _accepts = !_accepts && !IsThrifty;
        await driver.Click(_accepts ? "Yes" : "No");
        await driver.Until(() => !window.IsActive, "the second chance is decided", seconds: 15);
        await driver.Until(() => driver.Game.BattleManager.Player.Health > 0 || WindowCatalog.Top != null, "the hero gets up", seconds: 15);
        if (_accepts != (dungeons.CurrentDungeon != null))
            throw new DriverException(_accepts ? "the run ended in spite of the intermission" : "the run goes on after giving up");
    }
}
