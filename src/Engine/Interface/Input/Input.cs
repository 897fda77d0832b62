namespace Embermoor.Engine;

/// <summary>
/// Maps keys to actions. Game code asks for actions, never for keys, so that players can rebind them. While a text field has the focus, no
/// action is pressed.
/// </summary>
public static class Input
{
    /// <summary>The action that closes what lies on top, see <see cref="BackKey"/>.</summary>
    public const string Back = "Back";

    private static KeyInput State => Runtime.Current.Keys;

    /// <summary>Went down in this frame.</summary>
    public static bool Pressed(string action) => State.IsPressed(action);

    public static bool Held(string action) => State.IsHeld(action);

    /// <summary>Whether any key went down in this frame, even one without an action.</summary>
    public static bool AnyPressed => State.PressedKey != Key.None;

    /// <summary>"Horizontal" or "Vertical" from -1 to 1, from the keys of Left, Right, Up
    /// and Down or the left stick. It follows within 0.1 s.</summary>
    public static float Axis(string name) => State.Smoothed[AxisNumber(name)];

    /// <summary>The same without smoothing.</summary>
    public static float RawAxis(string name) => State.Raw[AxisNumber(name)];

    /// <summary>Registers an action with its default keys. The player's own bindings take precedence.</summary>
    public static void Define(string action, params Key[] keys) => State.Define(action, keys);

    /// <summary>The player's choice, kept in the preferences.</summary>
    public static void ChangeKeys(string action, params Key[] keys) => State.Change(action, keys);

    public static IReadOnlyList<Key> KeysOf(string action) => State.KeysOf(action);
    public static IEnumerable<string> Actions => State.Actions;

    private static int AxisNumber(string name) => name switch
    {
        "Horizontal" => 0,
        "Vertical" => 1,
        _ => throw new ArgumentException($"There is no axis \"{name}\", only Horizontal and Vertical.", nameof(name)),
    };
}
