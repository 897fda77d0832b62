using System.Numerics;
using Embermoor.Battle.World;

namespace Harness.Monkey;

/// <summary>Does one random thing after another that a player could do.</summary>
internal sealed class MonkeyHands(GameDriver driver, HeadlessHost host, Random random, UsageCounts usage, Action<string> note)
{
    private const float ZoneSearchRadius = 25;

    private static readonly Key[] AllKeys = [.. Enum.GetValues<Key>().Where(key => key != Key.None)];
    private static readonly double[] ClockJumpHours = [0.02, 1, 9, 25, 24 * 8, 24 * 40];

    private readonly MonkeyShortcuts _shortcuts = new(driver, random, usage, note);

    public Task FightForLong() => _shortcuts.FightForLong();

    public async Task Act(bool mayTakeShortcuts)
    {
        var isInWindow = WindowCatalog.TopLayer != null;
        await (random.Next(100) switch
        {
            < 2 => MoveClock(RandomClockJump(random)),
            < 3 => SwitchAway(),
            < 4 => Resize(),
            < 8 => Click(RandomPoint(), "the screen", random.Next(3)),
            < 14 => Drag(),
            < 17 => Scroll(),
            < 19 => Press(Pick(AllKeys)),
            < 22 => Hover(),
            < 30 => Press(Pick([.. Input.Actions.Order(StringComparer.Ordinal).SelectMany(Input.KeysOf)])),
            < 65 when !isInWindow && mayTakeShortcuts => _shortcuts.Take(),
            < 70 when !isInWindow => random.Next(3) == 0 ? WalkToZone() : Walk(),
            var roll when roll < (isInWindow ? 34 : 80) => Walk(),
            < 44 => FillInForm(),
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

        await Click(usage.PickRarelyUsed(controls, tries: random.Next(1, 5)), times);
    }

    /// <summary>A few neighbours, such as equal items in a list, and then a button that is seldom enabled.</summary>
    private async Task FillInForm()
    {
        var controls = driver.Choices();
        foreach (var control in controls.Skip(random.Next(controls.Count)).Take(3))
        {
            if (control.IsLive)
                await Click(control, times: 1);
        }

        if (driver.Choices() is { Count: > 0 } after)
            await Click(usage.PickRarelyUsed(after, tries: after.Count * 2), times: 1);
    }

    private async Task Click(Control control, int times)
    {
        var point = Box.Of(control.Object).Centre;
        var name = control.Object.Path;
        for (var i = 0; i < times && Box.OfScreen.Contains(point); i++)
        {
            await Click(point, name, button: 0);
            await Frame.Next(1 + random.Next(6));
        }
    }

    /// <summary>Tooltips show, and buttons that slide out are clicked.</summary>
    private async Task Hover()
    {
        if (driver.Choices() is not { Count: > 0 } before)
            return;

        var control = Pick(before);
        note($"points at {control.Object.Path}");
        await driver.Hover(control);
        await driver.Wait(0.7);
        if (driver.Choices().Except(before).ToList() is { Count: > 0 } revealed)
            await Click(Pick(revealed), times: 1);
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

    public Task MoveClock(TimeSpan jump)
    {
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
        await MoveClock(RandomClockJump(random));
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
