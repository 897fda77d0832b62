using Embermoor.Battle.World;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Home;
using Harness;
using Playtest.Routes;

namespace Playtest.Habits;

/// <summary>Goes home from far away now and then, as a player does who has something to spend, for the quest giver, and to heal.</summary>
internal sealed class GoHomeHabit : Habit
{
    private const double MinutesBetweenVisits = 12, MinutesForAQuest = 5;
    private const double SecondsToLookAround = 3;
    private const float FarAway = 30, AtHome = 10, BadlyHurt = 0.45f;

    private double _nextVisit = 2;

    /// <summary>Every hub stands at the origin.</summary>
    private static float DistanceFromHome => BattleController.Instance.PlayerController.Transform.Position.Length();

    private static float HealthShare => GameCore.Instance.BattleManager.Player.Health / GameCore.Instance.BattleManager.Player.MaxHP;

    public override bool IsDue(GameDriver driver, PlayStats stats)
    {
        var next = QuestPanel.PointsHome ? _nextVisit - MinutesBetweenVisits + MinutesForAQuest : _nextVisit;
        var hasReason = stats.Minutes >= next || QuestErrands.GiverWaits || HealthShare is > 0 and < BadlyHurt;
        if (!hasReason || driver.Find("HomeButton") == null || DistanceFromHome < FarAway)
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
        await driver.Wait(SecondsToLookAround);
        await driver.TryUntil(() => HealthShare >= 1, seconds: 15);
    }
}
