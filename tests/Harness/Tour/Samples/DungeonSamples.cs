using Embermoor.Modes.Dungeons;

namespace Harness.Tour.Samples;

internal sealed class DungeonEnterSample : WindowSample<DungeonEnterWindow>
{
    private const string Id = "dungeon_2";

    protected override void Prepare(GameCore game)
    {
        while (game.DungeonsManager.GetDungeonCompletingCount(Id) < 2)
            game.DungeonsManager.IncreaseDungeonMonstersStatsMultiplier(Id);

        game.DungeonsManager.ShowIncreasingDungeonDifficulty(Id);
    }

    public override Task Open(GameDriver driver) => driver.Show(new DungeonEnterWindowData(Id, null));
}

internal sealed class DungeonCooldownSample : WindowSample<DungeonEnterWindow>
{
    private const string Id = "dungeon_6";

    public override string State => "Cooldown";

    public override Task Open(GameDriver driver)
    {
        while (driver.Game.DungeonsManager.IsAvailableDungeon(Id))
            driver.Game.DungeonsManager.UpdateDungeonActivationTime(Id);

        return driver.Show(new DungeonEnterWindowData(Id, null));
    }
}

internal sealed class DungeonRestartSample : WindowSample<DungeonRestartWindow>
{
    public override Task Open(GameDriver driver) => driver.Show(new DungeonRestartWindowData(_ => { }));
}
