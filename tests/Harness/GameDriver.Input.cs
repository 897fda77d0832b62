using System.Numerics;

namespace Harness;

public sealed partial class GameDriver
{
    private const int MostWheelNotches = 200;
    private const double DoubleClickSeconds = 0.4;
    private const float SameSpot = 12;

    private readonly HashSet<Key> _held = [];
    private Control? _lastClicked;

    /// <summary>The frame in which the last click or key press began.</summary>
    public long LastPressFrame { get; private set; }

    /// <summary>The controls that the pointer could press now, but for backdrops.</summary>
    public List<Control> Choices() => Widgets.AllVisible<Control>().FindAll(control => control.IsReachable && !Widgets.IsBackdrop(control));

    /// <summary>The usable controls of the topmost layer with that name, also those that a list has scrolled out of view.</summary>
    /// <param name="path">A name, or with those of some ancestors: "Buy", "Offers/Buy".</param>
    public List<Control> FindAll(string path) => Widgets.AllVisible<Control>()
        .FindAll(control => Widgets.HasPath(control.Object, path) && control.IsUsable && BackKey.Reaches(control));

    public Control? Find(string path) => FindAll(path).FirstOrDefault();

    /// <summary>Waits for a control of that name, scrolls to it and clicks it.</summary>
    public async Task Click(string path)
    {
        await Until(() => Find(path) != null, $"there is a usable control \"{path}\"");
        await Click(Find(path)!);
    }

    /// <summary>Scrolls to it, waits until the pointer can reach it, and clicks it.</summary>
    public async Task Click(Control control)
    {
        await ScrollTo(control);
        await Until(() => control.Exists() && control.IsReachable, $"{control.Object.Path} can be clicked");
        var point = Box.Of(control.Object).Centre;
        // What has just appeared under the pointer takes no click yet, which would be the second of a double click.
        if (control != _lastClicked && Vector2.Distance(point, Pointer.Position) < SameSpot)
            await Wait(DoubleClickSeconds);
        _lastClicked = control;
        await Click(point);
    }

    public async Task Click(Vector2 point, int button = 0)
    {
        Post(InputEvent.PointerMoved(point));
        LastPressFrame = Frame.Count;
        await Send(InputEvent.PointerDown(point, button));
        await Send(InputEvent.PointerUp(point, button));
    }

    /// <summary>Two clicks on the same point, whatever the first one has opened.</summary>
    public async Task DoubleClick(Control control)
    {
        var point = Box.Of(control.Object).Centre;
        await Click(point);
        await Click(point);
    }

    public Task Hover(Control control) => Send(InputEvent.PointerMoved(Box.Of(control.Object).Centre));

    public async Task Drag(Vector2 from, Vector2 to, int frames = 10)
    {
        await Send(InputEvent.PointerDown(from));
        for (var i = 1; i <= frames; i++)
            await Send(InputEvent.PointerMoved(Vector2.Lerp(from, to, i / (float)frames)));
        await Send(InputEvent.PointerUp(to));
    }

    /// <param name="notches">Positive is up.</param>
    public Task Wheel(Vector2 point, float notches)
    {
        Post(InputEvent.PointerMoved(point));
        return Send(InputEvent.Wheel(new Vector2(0, notches)));
    }

    public async Task Press(Key key)
    {
        _held.Remove(key);
        LastPressFrame = Frame.Count;
        await Send(InputEvent.KeyDown(key));
        await Send(InputEvent.KeyUp(key));
    }

    /// <summary>Holds the keys for the nearest of eight directions, or none.</summary>
    public void Walk(Vector2 direction)
    {
        Hold(Key.W, direction.Y > 0.38f);
        Hold(Key.S, direction.Y < -0.38f);
        Hold(Key.D, direction.X > 0.38f);
        Hold(Key.A, direction.X < -0.38f);
    }

    private void Hold(Key key, bool down)
    {
        if (down && _held.Add(key))
            Post(InputEvent.KeyDown(key));
        else if (!down && _held.Remove(key))
            Post(InputEvent.KeyUp(key));
    }

    private async Task ScrollTo(Control control)
    {
        if (control.GetInParents<ScrollView>() is not { Content: { } content } list || !control.Object.IsWithin(content.Object))
            return;

        for (var notch = 0; notch < MostWheelNotches && control.Exists(); notch++)
        {
            var (view, target) = (Box.Of(content.Object.Parent!), Box.Of(control.Object).Centre);
            if (view.Contains(target))
                return;

            var isAhead = list.Vertical ? target.Y < view.Centre.Y : target.X > view.Centre.X;
            await Wheel(view.Centre, isAhead ? -1 : 1);
            await Wait(0.3);
        }
    }

    private static void Post(InputEvent input) => Runtime.Current.Input.Post(input);

    private static async Task Send(InputEvent input)
    {
        Post(input);
        await Frame.Next();
    }
}
