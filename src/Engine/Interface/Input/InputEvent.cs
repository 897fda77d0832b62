using System.Numerics;

namespace Embermoor.Engine;

internal enum InputKind { KeyDown, KeyUp, PointerMoved, PointerDown, PointerUp, Wheel, Text, Stick, FocusLost }

/// <summary>One input event. Positions are in screen units.</summary>
internal readonly record struct InputEvent(InputKind Kind, Vector2 Position = default, int Code = 0)
{
    public static InputEvent KeyDown(Key key) => new(InputKind.KeyDown, Code: (int)key);
    public static InputEvent KeyUp(Key key) => new(InputKind.KeyUp, Code: (int)key);
    public static InputEvent PointerMoved(Vector2 position) => new(InputKind.PointerMoved, position);

    /// <param name="button">0 is the first one.</param>
    public static InputEvent PointerDown(Vector2 position, int button = 0) => new(InputKind.PointerDown, position, button);
    public static InputEvent PointerUp(Vector2 position, int button = 0) => new(InputKind.PointerUp, position, button);

    /// <param name="notches">x to the right, y upward.</param>
    public static InputEvent Wheel(Vector2 notches) => new(InputKind.Wheel, notches);

    /// <summary>A typed character, as the keyboard's layout makes it.</summary>
    public static InputEvent Text(int character) => new(InputKind.Text, Code: character);

    /// <summary>The left stick of a gamepad, each part from -1 to 1; post it when it changes.</summary>
    public static InputEvent Stick(Vector2 lean) => new(InputKind.Stick, lean);

    /// <summary>Keys and buttons are no longer held, since their release goes elsewhere.</summary>
    public static InputEvent FocusLost() => new(InputKind.FocusLost);
}
