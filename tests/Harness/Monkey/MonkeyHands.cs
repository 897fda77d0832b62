using System.Numerics;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Hero;
using Embermoor.Battle.World.Stage;
using Embermoor.Modes;
using Embermoor.Modes.Arena;
using Embermoor.Modes.Dungeons;

namespace Harness.Monkey;

/// <summary>Does one random thing after another that a player could do.</summary>
/// <param name="clicks">How often each control has been clicked, by its path.</param>
internal sealed class MonkeyHands(GameDriver driver, HeadlessHost host, Random random, Dictionary<string, int> clicks, Action<string> note)
{
    private const float ZoneSearchRadius = 25;

    private static readonly Key[] AllKeys = [.. Enum.GetValues<Key>().Where(key => key != Key.None)];
    private static readonly float[] StepsBack = [0, 1.25f, 2.5f];
    private static readonly double[] ClockJumpHours = [0.02, 1, 9, 25, 24 * 8, 24 * 40];

    /// <summary>A seasoned hero gets anywhere, but a random walk would take him hours.</summary>
    public bool MaySkipTheWay { get; init; }

    private bool IsInDungeon => driver.Game.DungeonsManager.CurrentDungeon != "";

    /// <summary>Waves and duels end by themselves, and no way leads out before.</summary>
    private bool IsLockedIn => driver.Game.BattleModeManager.IsRunning(~BattleModes.Dungeon) || ArenaController.Instance.IsBusy;

    public async Task Act()
    {
        var isInWindow = WindowCatalog.TopLayer != null;
        await (random.Next(100) switch
        {
            < 2 => MoveClock(),
            < 3 => SwitchAway(),
            < 4 => Resize(),
            < 8 => Click(RandomPoint(), "the screen", random.Next(3)),
            < 14 => Drag(),
            < 17 => Scroll(),
            < 20 => Press(Pick(AllKeys)),
            < 30 => Press(Pick([.. Input.Actions.Order(StringComparer.Ordinal).SelectMany(Input.KeysOf)])),
            < 33 when !isInWindow && MaySkipTheWay => SkipToTrigger(),
            < 36 when !isInWindow => SkipToFight(),
            < 46 when !isInWindow => WalkToZone(),
            var roll when roll < (isInWindow ? 34 : 70) => Walk(),
            _ => ClickControl(times: random.Next(4) == 0 ? 2 : 1),
        });
        // Often too soon for the game to have finished what the last action began.
        await Frame.Next(1 + random.Next(random.Next(3) == 0 ? 4 : 30));
    }

    /// <summary>From a minute to more than a month; one in three goes back.</summary>
    public static TimeSpan RandomClockJump(Random random) =>
        TimeSpan.FromHours(ClockJumpHours[random.Next(ClockJumpHours.Length)] * (random.Next(3) == 0 ? -1 : 1));

    private async Task ClickControl(int times)
    {
        // Greyed and covered controls too, but mostly those that should work.
        var controls = random.Next(5) == 0 ? Widgets.AllVisible<Control>() : driver.Choices();
        if (controls.Count == 0)
            return;
        // The less worn of two, so that it gets further than the close button.
        var control = new[] { Pick(controls), Pick(controls) }.MinBy(each => clicks.GetValueOrDefault(each.Object.Path))!;
        var point = Box.Of(control.Object).Centre;
        var name = control.Object.Path;
        clicks[name] = clicks.GetValueOrDefault(name) + 1;
        for (var i = 0; i < times && Box.OfScreen.Contains(point); i++)
        {
            await Click(point, name, button: 0);
            await Frame.Next(1 + random.Next(6));
        }
    }

    private Task Click(Vector2 point, string what, int button)
    {
        note($"clicks {what} at {point.X:0} {point.Y:0} with button {button}");
        return driver.Click(point, button);
    }

    private Task Press(Key key)
    {
        note($"presses {key}");
        return driver.Press(key);
    }

    private Task Drag()
    {
        var (from, to) = (RandomTarget(), RandomTarget());
        note($"drags from {from.X:0} {from.Y:0} to {to.X:0} {to.Y:0}");
        return driver.Drag(from, to, frames: random.Next(2, 40));
    }

    private Task Scroll()
    {
        note("turns the wheel");
        return driver.Wheel(RandomTarget(), random.Next(-8, 5));
    }

    /// <summary>The keys stay down afterwards, also while windows open and close.</summary>
    private Task Walk()
    {
        var direction = new Vector2(random.Next(-1, 2), Math.Min(1, random.Next(-1, 3)));
        note($"walks {direction}");
        driver.Walk(direction);
        return driver.Wait(WindowCatalog.TopLayer == null ? 0.2 + 2 * random.NextDouble() : 0.1);
    }

    /// <summary>Straight at a trader, a gate, an item or an enemy, which a random walk would rarely meet.</summary>
    private async Task WalkToZone()
    {
        if (Scenes.Find<BattleController>()?.PlayerController is not { IsLive: true } hero)
            return;
        var zones = Scenes.FindAll<IZoneListener>().OfType<Component>()
            .Where(zone => Offset(zone).Length() is > 2 and < ZoneSearchRadius)
            .Where(zone => !zone.Object.IsWithin(hero.Object)).ToList();
        if (zones.Count == 0)
            return;

        var target = Pick(zones);
        note($"walks to {target.Object.Path}");
        for (var step = 0; step < 40 && driver.IsInField && hero.IsLive && target.IsLive && Offset(target).Length() > 0.7f; step++)
        {
            driver.Walk(Vector2.Normalize(Offset(target)));
            await driver.Wait(0.1);
        }
        driver.Walk(default);

        Vector2 Offset(Component zone) =>
            new(zone.Transform.Position.X - hero.Transform.Position.X, zone.Transform.Position.Z - hero.Transform.Position.Z);
    }

    /// <summary>A trader, a door or a portal; within a dungeon only its exit, since no other way leads out.</summary>
    private Task SkipToTrigger() =>
        SkipToOneOf(Scenes.FindAll<PlayerTrigger>().FindAll(each => each is DungeonExitTrigger == IsInDungeon), seconds: 2);

    /// <summary>So that level-ups and deaths come in between everything else.</summary>
    private Task SkipToFight()
    {
        var hero = Scenes.Find<PlayerController>()?.Transform.Position ?? default;
        var nearest = Scenes.FindAll<EnemySpawnPoint>().OrderBy(point => Vector3.Distance(point.Position, hero)).Take(4);
        return IsInDungeon ? Walk() : SkipToOneOf([.. nearest], seconds: 10);
    }

    /// <param name="seconds">How long he stays at most.</param>
    private Task SkipToOneOf(IReadOnlyList<Component> places, double seconds)
    {
        if (!driver.IsInField || IsLockedIn)
            return Task.CompletedTask;
        if (places.Count == 0 || Scenes.Find<PlayerController>() is not { BaseHealthCharacteristic.IsAlive: true })
            return Task.CompletedTask;
        var place = Pick(places);
        var spots = StepsBack.Select(distance => place.Transform.Position - place.Transform.Forward * distance).Where(IsFree).ToList();
        if (spots.Count == 0)
            return Task.CompletedTask;
        note($"arrives at {place.Object.Path}");
        driver.Walk(default);
        Scenes.Find<PlayerSpawner>()!.MovePlayer(spots[0]);
        return driver.TryUntil(() => !driver.IsInField, random.NextDouble() * seconds);
    }

    private static bool IsFree(Vector3 spot) =>
        Physics.Overlap(spot with { Y = 0.6f }, 0.6f, new Collider[1], LayerMask.Of("Obstacle", "Frame", "Water")) == 0;

    private Task MoveClock()
    {
        var jump = RandomClockJump(random);
        note($"moves the clock by {jump.TotalHours:0.##} hours");
        host.ClockShift += jump;
        return Task.CompletedTask;
    }

    private async Task SwitchAway()
    {
        note("switches to another program and back");
        driver.Walk(default);
        Runtime.Current.Input.Post(InputEvent.FocusLost());
        await Frame.Next();
        Application.Pause(true);
        await MoveClock();
        Application.Pause(false);
    }

    private Task Resize()
    {
        Runtime.Current.ScreenWidth = random.Next(1440, 2521);
        note($"resizes the screen to {Screen.Width}");
        return Task.CompletedTask;
    }

    private Vector2 RandomPoint() => Box.OfScreen.At(new Vector2(random.NextSingle(), random.NextSingle()));

    private Vector2 RandomTarget() =>
        driver.Choices() is { Count: > 0 } controls && random.Next(2) == 0 ? Box.Of(Pick(controls).Object).Centre : RandomPoint();

    private T Pick<T>(IReadOnlyList<T> options) => options[random.Next(options.Count)];
}
