using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Statistics;
using Game.Tests.Modes;
using static Embermoor.Meta.Statistics.GameStatistics;

namespace Game.Tests.Meta.Quests;

public class StatisticsTests
{
    [Fact]
    public void A_deed_counts_in_the_total_and_under_its_name_and_outlasts_a_restart()
    {
        using var core = new HeadlessCore();
        var seen = new List<int>();
        core.Get<StatisticsManager>().StatisticsObserver.OnChange +=
            (statistic, _, _) => seen.Add(core.Get<StatisticsManager>().GetCount(statistic));

        core.Events.PushEvent(new ChestOpenedEvent("chest_2", 10));
        core.Events.PushEvent(new ChestOpenedEvent("", 1));
        core.Events.PushEvent(new LevelChangedEvent(6, 3));
        core.Events.PushEvent(new PlayerDeath("wolf", null, null));
        core.SaveAndReopen();

        var statistics = core.Get<StatisticsManager>();
        Assert.Equal([1, 2, 1], seen);
        Assert.Equal(
            (2, 1, 1), (statistics.GetCount(ChestOpened), statistics.GetCount(ChestOpened, "chest_2"), statistics.GetCount(Level)));
        Assert.Equal("wolf", statistics.GetLastKilledByEnemyId());
        core.Events.PushEvent(new PlayerDeath(null, null, null));
        Assert.Null(statistics.GetLastKilledByEnemyId());
    }

    [Fact]
    public void Levels_that_were_never_counted_are_made_up_for_once()
    {
        using var rig = new ModeRig(level: 5);
        rig.Game.BattleManager.Progression.State.Level = 23;

        for (var restarts = 0; restarts < 2; restarts++)
        {
            rig.Restart();
            Assert.Equal(23, rig.Game.StatisticsManager.GetCount(Level));
        }
    }

    [Fact]
    public void Each_day_on_which_the_game_is_started_counts_once_whatever_the_clock_does()
    {
        using var core = new HeadlessCore();

        // The first start is at noon.
        const int year = 24 * 365;
        foreach (var (hours, days) in new[] { (11, 1), (2, 2), (-24, 2), (24, 2), (25, 3), (year, 4), (-year, 4), (24, 4), (25, 5) })
        {
            core.SaveAndReopen(after: TimeSpan.FromHours(hours));
            Assert.Equal(days, core.Get<StatisticsManager>().GetCount(LogIn));
        }
    }
}
