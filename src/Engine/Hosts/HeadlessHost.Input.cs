using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Simulated input for tests. Each call runs as many frames as it needs.</summary>
public sealed partial class HeadlessHost
{
    private Vector2 _pointer;

    /// <summary>The centre of an interface object, where a player would click it.</summary>
    public static Vector2 CentreOf(SceneObject target)
    {
        var rectangle = target.Rectangle ?? throw new ArgumentException($"{target.Path} is no object of the interface.", nameof(target));
        var centre = rectangle.ToWorld(new Vector3(rectangle.LowerLeft + rectangle.ShownSize / 2, 0));
        return new Vector2(centre.X, centre.Y);
    }

    public void MoveTo(Vector2 position) => Do(InputEvent.PointerMoved(_pointer = position));
    public void MoveTo(Component target) => MoveTo(CentreOf(target.Object));

    /// <summary>Presses the button and keeps it down.</summary>
    public void Press(Vector2 position, int button = 0) => Do(InputEvent.PointerDown(_pointer = position, button));
    public void Press(Component target, int button = 0) => Press(CentreOf(target.Object), button);

    /// <summary>Lets the button go where the pointer is.</summary>
    public void Release(int button = 0) => Do(InputEvent.PointerUp(_pointer, button));

    public void Click(Vector2 position, int button = 0)
    {
        Press(position, button);
        Release(button);
    }

    public void Click(Component target, int button = 0) => Click(CentreOf(target.Object), button);

    /// <summary>Presses, moves in even steps, one a frame, and lets go.</summary>
    public void Drag(Vector2 from, Vector2 to, int frames = 10)
    {
        Press(from);
        for (var i = 1; i <= frames; i++)
            MoveTo(Vector2.Lerp(from, to, i / (float)frames));
        Release();
    }

    public void Wheel(Vector2 position, float notches)
    {
        MoveTo(position);
        Do(InputEvent.Wheel(new Vector2(0, notches)));
    }

    /// <summary>Types into the focused text field.</summary>
    public void Type(string text)
    {
        foreach (var character in text.EnumerateRunes())
            Runtime.Input.Post(InputEvent.Text(character.Value));
        RunFrames(1);
    }

    /// <summary>Presses a key and lets it go.</summary>
    public void Key(Key key)
    {
        HoldKey(key);
        ReleaseKey(key);
    }

    public void HoldKey(Key key) => Do(InputEvent.KeyDown(key));
    public void ReleaseKey(Key key) => Do(InputEvent.KeyUp(key));

    /// <summary>The window loses the focus.</summary>
    public void LoseFocus() => Do(InputEvent.FocusLost());

    /// <summary>The application goes to the background, or comes back.</summary>
    public void SetPaused(bool paused) => Application.Pause(paused);

    private void Do(InputEvent happened)
    {
        Runtime.Input.Post(happened);
        RunFrames(1);
    }
}
