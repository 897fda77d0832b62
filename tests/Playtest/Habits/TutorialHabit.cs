using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Tutorial.Guides;
using Harness;
using Playtest.Routes;

namespace Playtest.Habits;

/// <summary>Does what the tutorial points at, and knows nothing but what the screen shows.</summary>
internal sealed class TutorialHabit : Habit
{
    private const double SecondsToRead = 1.5;

    private static PlayerTrigger? PersonPointedAt =>
        HubWalk.IsAtHome && Live.First<TutorialWorldArrow>() is { } arrow ? HubWalk.ZoneAt(arrow.Transform.Position) : null;

    public override bool IsDue(GameDriver driver, PlayStats stats) =>
        driver.Game.TutorialManager.CurrentStep != null && (PointedAt() != null || PersonPointedAt != null);

    public override async Task Run(GameDriver driver, Random random)
    {
        var walk = PersonPointedAt is { } person ? new HubWalk(driver, person) : null;
        if (walk != null)
            await walk.Approach(() => WindowCatalog.Top != null);

        while (await driver.TryUntil(() => PointedAt() != null, seconds: 3))
        {
            await driver.Wait(SecondsToRead);
            if (PointedAt() is { } control)
                await driver.Click(control);
            await driver.Wait(SecondsToRead);
        }

        await driver.CloseAll();
        if (walk != null && HubWalk.IsAtHome)
            await walk.Leave();
    }

    private static Control? PointedAt() =>
        Live.First<TutorialSelectArrow>()?.GetInParents<Control>() is { IsReachable: true } control ? control : null;
}
