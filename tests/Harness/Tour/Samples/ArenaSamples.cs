using Embermoor.Modes.Arena;
using Embermoor.Modes.Arena.Views;

namespace Harness.Tour.Samples;

internal class ArenaSample : WindowSample<FakeMultiplayerWindow>
{
    protected virtual int Rating => 75;

    public override Task Open(GameDriver driver)
    {
        driver.Game.FakeMultiplayerManager.PlayerRating = Rating;
        return driver.Show(new FakeMultiplayerWindowData(StartFromLeaderboard: false));
    }

    /// <summary>From the leaderboard Escape first leads to the main page.</summary>
    public override async Task Close(GameDriver driver)
    {
        await driver.CloseTop();
        await driver.CloseAll();
    }
}

internal sealed class ArenaChampionSample : ArenaSample
{
    public override string State => "Champion";
    protected override int Rating => 1450;
}

internal class DuelWonSample : WindowSample<ArenaResultView>
{
    protected virtual bool HasWon => true;

    private static ArenaResultView View => Scenes.Loaded.SelectMany(scene => scene.Roots)
        .SelectMany(root => root.GetAllInChildren<ArenaResultView>(inactiveToo: true)).First();

    public override Task Open(GameDriver driver)
    {
        View.Show(HasWon);
        return driver.Wait(0.4);
    }

    public override Task Close(GameDriver driver)
    {
        View.Hide();
        return Task.CompletedTask;
    }
}

internal sealed class DuelLostSample : DuelWonSample
{
    public override string State => "Lost";
    protected override bool HasWon => false;
}
