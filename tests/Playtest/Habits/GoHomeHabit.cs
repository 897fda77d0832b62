using Embermoor.Battle.World;
using Embermoor.Engine;
using Embermoor.Modes.Home;
using Harness;

namespace Playtest.Habits;

/// <summary>Goes home from far away now and then, as a player does who has something to spend.</summary>
internal sealed class GoHomeHabit : Habit
{
    private const double MinutesBetweenVisits = 15;
    private const float FarAway = 30, AtHome = 10;

    private double _nextVisit = 2;

    /// <summary>Every hub stands at the origin.</summary>
    private static float DistanceFromHome => BattleController.Instance.PlayerController.Transform.Position.Length();

    public override bool IsDue(GameDriver driver, PlayStats stats)
    {
        if (stats.Minutes < _nextVisit || driver.Find("HomeButton") == null || DistanceFromHome < FarAway)
            return false;

        _nextVisit = stats.Minutes + MinutesBetweenVisits;
        return true;
    }

    public override async Task Run(GameDriver driver, Random random)
    {
        await (random.Next(2) == 0 ? driver.Click("HomeButton") : driver.Press(Key.H));
        await driver.WaitFor<TeleportToBaseWindow>();
        await driver.Click("Yes");
        await driver.Until(() => DistanceFromHome < AtHome, "the hero is at home");
    }
}
