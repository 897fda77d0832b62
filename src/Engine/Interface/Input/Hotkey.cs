namespace Embermoor.Engine;

/// <summary>
/// Lets a key press the control beside it, whenever the pointer could, see <see cref="Control.IsReachable"/>. Enter and the digits also
/// work on the number pad. A child called "Hint" gets the key's name into its label.
/// </summary>
public sealed class Hotkey : ControlKey
{
    public Key Key { get; set; }

    /// <summary>The name under which players can choose another key, see <see cref="Input.ChangeKeys"/>.</summary>
    public string? Action { get; set; }

    /// <summary>Of the key that presses it now.</summary>
    public string KeyName => NameOf(Input.KeysOf(Binding.Action)[0]);

    protected override (string Action, Key Key) Binding => (Action ?? Key.ToString(), Key);

    /// <summary>As it is printed on a keyboard.</summary>
    public static string NameOf(Key key) => key switch
    {
        >= Key.D0 and <= Key.D9 => $"{key - Key.D0}",
        Key.Escape => "Esc",
        _ => key.ToString(),
    };

    protected override void OnEnabled()
    {
        foreach (var child in Object.ChildList)
        {
            if (child.Name == "Hint" && child.GetInChildren<Label>(inactiveToo: true) is { } hint)
                hint.Text = KeyName;
        }
    }
}

/// <summary>A key that presses the control beside it.</summary>
public abstract class ControlKey : Component
{
    private string _action = "";

    internal Control? Control { get; private set; }

    /// <summary>Its key went down in this frame, and its control can be pressed.</summary>
    internal bool IsTriggered => Input.Pressed(_action) && Applies && Control is { IsReachable: true };

    /// <summary>Its key went down in this frame and pressed no control, perhaps since its own is hidden or can't be pressed.</summary>
    public bool WasPressed
    {
        get
        {
            if (_action.Length == 0)
                Define();
            return Input.Pressed(_action);
        }
    }

    protected abstract (string Action, Key Key) Binding { get; }
    protected virtual bool Applies => true;

    /// <summary>For the rest of the frame, its key counts as not pressed.</summary>
    internal void SpendPress() => Runtime.Current.Keys.SpendPress(_action);

    private protected override void EngineEnabled()
    {
        if (_action.Length == 0)
            Define();
        Runtime.Current.Interface.Hotkeys.Add(this);
    }

    private protected override void EngineDisabled() => Runtime.Current.Interface.Hotkeys.Remove(this);

    private void Define()
    {
        Control = Get<Control>();
        (_action, var key) = Binding;
        Input.Define(_action, key switch
        {
            Key.Enter => [key, Key.PadEnter],
            >= Key.D0 and <= Key.D9 => [key, Key.Pad0 + (key - Key.D0)],
            _ => [key],
        });
    }
}
