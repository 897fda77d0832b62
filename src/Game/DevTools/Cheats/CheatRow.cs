using System.Globalization;
using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.DevTools.Cheats;

/// <summary>A line of buttons and text fields for a cheat, built by code. Its texts are for developers, and are not translated.</summary>
public sealed class CheatRow : Component
{
    [Content(Required = true)] private Label _title = null!;
    [Content(Required = true)] private Label _note = null!;
    [Content(Required = true)] private SceneObject _controls = null!;
    [Content(Required = true)] private Button _button = null!;
    [Content(Required = true)] private TextField _input = null!;
    [Content(Required = true)] private Dropdown _dropdown = null!;
    [Content(Required = true)] private Template _switch = null!;

    private Action? _refresh;

    /// <summary>Raised when a control was used, with a text that describes the result.</summary>
    public event Action<string>? Used;

    public void Show(string title, string note) => (Object.Name, _title.Text, _note.Text) = (title, title, note);

    /// <summary>Updates the controls that show a value of the game.</summary>
    public void Refresh() => _refresh?.Invoke();

    public void AddButton(string text, Action action) => AddButton(() => text, action);

    /// <summary>Adds a button whose text may change. <see cref="Refresh"/> reads the text again.</summary>
    public void AddButton(Func<string> text, Action action) => SpawnButton(text, () =>
    {
        var pressed = text();
        action();
        Used?.Invoke($"{Name}: {pressed}");
    });

    /// <summary>
    /// Adds a button that passes the number in a text field to an action. If the text is not such a number, only an error is shown.
    /// </summary>
    public void AddButton<T>(string text, TextField input, Action<T> action) where T : INumber<T> => SpawnButton(() => text, () =>
    {
        if (!T.TryParse(input.Text, CultureInfo.InvariantCulture, out var number) || !T.IsFinite(number))
        {
            Used?.Invoke($"<color=Loss>{Name}: that is no fitting number</color>");
            return;
        }

        action(number);
        Used?.Invoke($"{Name}: {text} ({number})");
    });

    public TextField AddInput(string text = "")
    {
        var input = _input.Spawn(_controls);
        input.Text = text;
        return input;
    }

    /// <summary>
    /// Adds a text field that shows a current value. The value is read again when the menu opens and after a control was used.
    /// </summary>
    public TextField AddInput(Func<IFormattable> read)
    {
        var input = AddInput();
        _refresh += () => input.Text = read().ToString(null, CultureInfo.InvariantCulture);
        return input;
    }

    /// <returns>A function that returns the chosen option.</returns>
    public Func<T> AddDropdown<T>(IEnumerable<T> options, int first = 0, Action<T>? onChanged = null) where T : notnull
    {
        var all = options.ToList();
        var dropdown = _dropdown.Spawn(_controls);
        dropdown.AddOptions(all.Select(option => option.ToString()!.Replace('_', ' ')));
        dropdown.Value = first;
        dropdown.OnChanged += index => onChanged?.Invoke(all[index]);
        return () => all[dropdown.Value];
    }

    public void AddSwitch(Func<bool> read, Action<bool> write, string on = "on", string off = "off")
    {
        var view = _switch.Spawn(_controls);
        var (toggle, label) = (view.GetInChildren<Toggle>(inactiveToo: true)!, view.GetInChildren<Label>(inactiveToo: true)!);
        _refresh += () => (toggle.IsOn, label.Text) = (read(), read() ? on : off);
        toggle.OnChanged += isOn =>
        {
            // A toggle also reports what Refresh has set.
            if (isOn == read())
                return;

            write(isOn);
            Used?.Invoke($"{Name}: {(isOn ? on : off)}");
        };
    }

    private void SpawnButton(Func<string> text, Action onClick)
    {
        var button = _button.Spawn(_controls);
        button.Object.Name = text();
        _refresh += () => button.GetInChildren<Label>(inactiveToo: true)!.Text = text();
        button.OnClick += onClick;
    }
}
