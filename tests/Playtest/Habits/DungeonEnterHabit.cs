using Embermoor.Modes.Dungeons;
using Harness;

namespace Playtest.Habits;

/// <summary>Goes in when the dungeon is open, and otherwise leaves the door.</summary>
internal sealed class DungeonEnterHabit : WindowHabit<DungeonEnterWindow>
{
    public override async Task Run(GameDriver driver, Random random)
    {
        var window = await driver.WaitFor<DungeonEnterWindow>();
        await driver.Until(() => window.WindowFrame.IsOpen, "the door's window takes clicks");
        if (driver.Find("Yes") == null)
        {
            await driver.CloseTop();
        }
        else
        {
            await driver.Click("Yes");
            await driver.Until(() => DungeonsController.Instance.CurrentDungeon != null, "the hero is in the dungeon");
        }

        await driver.Until(() => !window.IsActive, "the door's window closes");
    }
}
