using System.Numerics;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Stage;
using Embermoor.Engine;
using Embermoor.Modes.Home;
using Embermoor.Modes.Lands;
using Harness;

namespace Playtest.Routes;

/// <summary>Walks by keys into a person's zone in the hub and out of it, round obstacles and the zones of the others.</summary>
internal sealed class HubWalk(GameDriver driver, PlayerTrigger zone)
{
    /// <summary>A zone answers once he has stood there for a moment.</summary>
    public const double SecondsToAnswer = 1.5;

    private const double SecondsPerStep = 0.1, MostSeconds = 40;
    private const float InMiddleOfZone = 1.9f, OutOfZone = 4.2f;

    private readonly Pathfinder _paths = new(Vector3.Zero, avoidRadius: 1);
    private readonly Vector3 _goal = zone.Transform.Position;
    private readonly List<Vector3> _others = [.. People.Select(ZoneOf).OfType<PlayerTrigger>().Select(each => each.Transform.Position)];

    /// <summary>In the square or the yard. Every hub stands at the origin.</summary>
    public static bool IsAtHome => Hero is { X: > -15 and < 15, Z: > -26 and < 6 };

    /// <summary>As near as one gets to a person's face. The zone of the notice board is smaller.</summary>
    private bool IsInMiddle => Vector3.Distance(Hero, _goal) < InMiddleOfZone && zone.Get<StandingTrigger>() is not { HasHero: false };

    private static Vector3 Hero => BattleController.Instance.PlayerController.Transform.Position;
    private static IEnumerable<Spot> People => Live.All<Spot>().Where(spot => spot.Kind == SpotKind.Person);

    /// <summary>Null while nobody stands at that place.</summary>
    public static PlayerTrigger? ZoneOf(string person) => People.FirstOrDefault(spot => spot.Name == person) is { } at ? ZoneOf(at) : null;

    /// <summary>Of whoever stands at that point.</summary>
    public static PlayerTrigger? ZoneAt(Vector3 point) =>
        People.FirstOrDefault(spot => Vector3.Distance(spot.Transform.Position, point with { Y = 0 }) < 1) is { } at ? ZoneOf(at) : null;

    public async Task Approach(Func<bool> hasArrived)
    {
        // A zone that has answered rests until he has gone away.
        await Leave();
        _others.Remove(_goal);
        var lookalikes = People.Select(ZoneOf).Where(other => other != null && other != zone && KindOf(other) == KindOf(zone)).ToList();
        await Walk(_goal, () => hasArrived() && IsNearest(), $"reach {zone.Object.Path}");

        // A neighbour whose zone he brushes may open the same kind of window.
        bool IsNearest() =>
            lookalikes.TrueForAll(other => Vector3.Distance(Hero, other!.Transform.Position) >= Vector3.Distance(Hero, _goal));
    }

    /// <summary>Also leaves the zones of neighbours, whose windows would keep him from what he wants to do next.</summary>
    public Task Leave()
    {
        var open = _goal.Length() > OutOfZone + 1 ? Vector3.Zero : new Vector3(0, 0, -5);
        return Walk(open, () => Vector3.Distance(Hero, _goal) > OutOfZone && !IsInAnyZone(), "leave a zone");

        static bool IsInAnyZone() => Live.All<StandingTrigger>().Any(other => other.HasHero);
    }

    private static PlayerTrigger? ZoneOf(Spot place) => place.Object.GetAllInChildren<PlayerTrigger>().Find(each => each.IsLive);

    /// <summary>Every person's marker is a trigger too, so it tells nobody apart.</summary>
    private static Type? KindOf(PlayerTrigger person) =>
        person.Object.Components.OfType<PlayerTrigger>().FirstOrDefault(each => each is not NPCNotificationController)?.GetType();

    private async Task Walk(Vector3 goal, Func<bool> isDone, string what)
    {
        try
        {
            for (var seconds = 0.0; !isDone(); seconds += SecondsPerStep)
            {
                if (seconds > MostSeconds || _paths.Direction(Hero, goal, _others) is not { } direction)
                    throw new DriverException($"couldn't {what} from {Hero.X:0} {Hero.Z:0}");

                driver.Walk(direction);
                await driver.Wait(SecondsPerStep);
                if (!isDone() && WindowCatalog.Top != null)
                {
                    driver.Walk(default);
                    await driver.CloseTop();
                }

                if (!isDone() && goal == _goal && IsInMiddle)
                {
                    driver.Walk(default);
                    await driver.Wait(SecondsToAnswer);
                }

                // His window may have given way to a neighbour's, and then doesn't open while the hero stays.
                if (!isDone() && goal == _goal && IsInMiddle && WindowCatalog.Top == null)
                    await Leave();
            }
        }
        finally
        {
            if (!Application.IsQuitting)
                driver.Walk(default);
        }
    }
}
