/*
 * These rows switch adverts, the save file used at the start, and the two displays over the
 * battle. Most are switches made of a reader and a writer, so the state stays with its owner and
 * the row keeps no copy.
 */
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.DevTools.Cheats.Providers;

public sealed class DebugAdvertisingProvider() : CheatProvider(CheatPage.System, "Adverts", "Off: no intermission is offered")
{
    /// <summary>
    /// The flag is stored as off, so it is negated in both directions.
    /// </summary>
    public override void Build(CheatRow row) =>
        row.AddSwitch(() => !Game.AdvertisementManager.IsCheatOff, isOn => Game.AdvertisementManager.IsCheatOff = !isOn);
}

public sealed class DebugOpenMediationDebugger() : CheatProvider(CheatPage.System, "Advert debugger", "Intermissions have none")
{
    /// <summary>
    /// Only writes a line to the log.
    /// </summary>
    public override void Build(CheatRow row) => row.AddButton("Open", () => Debug.Log("The advert service has no debugger"));
}

public sealed class DebugBackupSaveProvider() : CheatProvider(CheatPage.System, "Backup", "The switch is for the next start")
{
    public override void Build(CheatRow row)
    {
        // Only pushes the event; the saving is left to whatever handles it.
        row.AddButton("Save backup", Game.EventManager.PushEvent<SaveBackupEvent>);
        // Sets a flag and loads nothing now. The two texts name the file that each position stands
        // for.
        row.AddSwitch(
            () => SaveCheatsController.UseBackupSaveOnStartCheatActivity,
            isOn => SaveCheatsController.UseBackupSaveOnStartCheatActivity = isOn,
            on: "backup file load", off: "default file load");
    }
}

public sealed class DebugSaveResetProvider() : CheatProvider(CheatPage.System, "Reset save", "On: a start deletes all progress")
{
    public override void Build(CheatRow row) => row.AddSwitch(
        () => SaveCheatsController.ResetSaveOnStartCheatActivity, isOn => SaveCheatsController.ResetSaveOnStartCheatActivity = isOn);
}

public sealed class DebugRamShowingProvider() : CheatProvider(CheatPage.System, "Memory", "Shown over the fight")
{
    public override void Build(CheatRow row)
    {
        // Found once, when the row is built, so the display must already be in a scene by then.
        var display = Scenes.Find<DebugRamShower>()!;
        // Goes through SetShown because showing also has to start the timer, and hiding has to
        // stop it.
        row.AddSwitch(() => display.IsShown, display.SetShown);
    }
}

public sealed class DebugStatsProvider() : CheatProvider(CheatPage.System, "Hero stats", "Shown over the fight")
{
    public override void Build(CheatRow row)
    {
        var display = Scenes.Find<DebugStatsInfo>()!;
        row.AddSwitch(() => display.IsShown, isOn => display.IsShown = isOn);
    }
}
