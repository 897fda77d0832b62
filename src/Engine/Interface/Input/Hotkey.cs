namespace Embermoor.Engine;

/// <summary>
/// Lets a key press the control beside it, whenever the pointer could, see <see cref="Control.IsReachable"/>. Enter and the digits also
/// work on the number pad. A child called "Hint" gets the key's name into its label.
/// </summary>
public class Hotkey : Component
{
    private string _action = "";

    public Key Key { get; set; }

    /// <summary>The name under which players can choose another key, see <see cref="Input.ChangeKeys"/>.</summary>
    public string? Action { get; set; }

    internal Control? Control { get; private set; }

    /// <summary>Its key went down in this frame, and its control can be pressed.</summary>
    internal bool IsTriggered => Input.Pressed(_action) && Applies && Control is { IsReachable: true };

    protected virtual bool Applies => true;

    /// <summary>As it is printed on a keyboard.</summary>
    public static string NameOf(Key key) => key switch
    {
        >= Key.D0 and <= Key.D9 => $"{key - Key.D0}",
        Key.Escape => "Esc",
        _ => key.ToString(),
    };

    private protected override void EngineEnabled()
    {
        if (_action.Length == 0)
            Define();
        Runtime.Current.Interface.Hotkeys.Add(this);
        foreach (var child in Object.ChildList)
            if (child.Name == "Hint" && child.GetInChildren<Label>(inactiveToo: true) is { } hint)
                hint.Text = NameOf(Input.KeysOf(_action)[0]);
    }

    private protected override void EngineDisabled() => Runtime.Current.Interface.Hotkeys.Remove(this);

    private void Define()
    {
        Control = Get<Control>();
        _action = Action ?? Key.ToString();
        Input.Define(_action, Key switch
        {
            Key.Enter => [Key, Key.PadEnter],
            >= Key.D0 and <= Key.D9 => [Key, Key.Pad0 + (Key - Key.D0)],
            _ => [Key],
        });
    }
}
