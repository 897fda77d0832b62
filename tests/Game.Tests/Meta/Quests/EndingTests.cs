using Embermoor.Battle.Actors.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Ending;
using Game.Tests.Modes;

namespace Game.Tests.Meta.Quests;

public class EndingTests
{
    [Fact]
    public void The_ending_is_told_once_when_the_boss_of_the_last_quest_falls()
    {
        using var host = new HeadlessHost();
        var game = host.StartGame();
        host.ClearField();
        var lastLord = game.DefsManager.CommonData.LinearQuestDatas[^1].Parameter.Single();

        Assert.Null(Defeat("king_rook"));
        Defeat(lastLord)!.HideRequest();
        host.RunSeconds(1);
        Assert.Null(Defeat(lastLord));

        EndingWindow? Defeat(string boss)
        {
            game.EventManager.PushEvent(new MonsterKilledEvent(boss, true, false));
            host.RunSeconds(3);
            return Scenes.Find<EndingWindow>();
        }
    }

    [Fact]
    public void An_ending_that_was_missed_comes_at_the_next_start()
    {
        using var rig = new ModeRig(level: 4);
        var lastLord = rig.Game.DefsManager.CommonData.LinearQuestDatas[^1].Parameter.Single();
        rig.Game.EventManager.PushEvent(new MonsterKilledEvent(lastLord, true, false));

        rig.Restart();
        rig.Host.RunSeconds(3);

        Assert.NotNull(Scenes.Find<EndingWindow>());
    }
}
