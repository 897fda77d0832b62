namespace Embermoor.Engine;

/// <summary>Toggles of which one at most is on.</summary>
public sealed class ToggleGroup : Component
{
    private bool _switching;

    /// <summary>The last one may be switched off too.</summary>
    public bool AllowNone { get; set; }

    internal List<Toggle> Members { get; } = [];

    public Toggle? Chosen => Members.Find(static toggle => toggle.IsOn);

    internal bool Needs(Toggle toggle) => !AllowNone && Members.Contains(toggle) && Chosen == toggle && !_switching;

    internal void TurnOffOthers(Toggle chosen)
    {
        _switching = true;
        try
        {
            foreach (var other in Members.ToArray())
            {
                if (other != chosen)
                    other.IsOn = false;
            }
        }
        finally
        {
            _switching = false;
        }
    }
}
