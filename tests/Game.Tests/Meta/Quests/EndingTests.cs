using Embermoor.Battle.Actors.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Ending;
using Embermoor.Meta.Statistics;
using Game.Tests.Modes;

namespace Game.Tests.Meta.Quests;

public class EndingTests
{
    private static string LastLord => GameCore.Instance.DefsManager.CommonData.LinearQuestDatas
        .Last(quest => quest.GameStatistic == GameStatistics.KillBoss).Parameter.Single();

    [Fact]
    public void The_ending_is_told_once_when_the_last_boss_falls()
    {
        using var host = new HeadlessHost();
        var game = host.StartGame();
        host.ClearField();

        Assert.Null(Defeat("king_rook"));
        Defeat(LastLord)!.HideRequest();
        host.RunSeconds(1);
        Assert.Null(Defeat(LastLord));

        EndingWindow? Defeat(string boss)
        {
            game.EventManager.PushEvent(new MonsterKilledEvent(boss, true, false));
            host.RunSeconds(7);
            return Scenes.Find<EndingWindow>();
        }
    }

    [Fact]
    public void An_ending_that_was_missed_comes_at_the_next_start()
    {
        using var rig = new ModeRig(level: 4);
        rig.Game.EventManager.PushEvent(new MonsterKilledEvent(LastLord, true, false));

        rig.Restart();
        rig.Host.RunSeconds(7);

        Assert.NotNull(Scenes.Find<EndingWindow>());
    }
}
