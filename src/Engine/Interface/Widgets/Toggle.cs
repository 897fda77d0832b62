namespace Embermoor.Engine;

/// <summary>On or off: a check box, a switch, a tab.</summary>
public sealed class Toggle : Control, IPointerClick
{
    /// <summary>Only one toggle of a group is on.</summary>
    public ToggleGroup? Group
    {
        get;
        set
        {
            if (IsLive)
            {
                field?.Members.Remove(this);
                value?.Members.Add(this);
            }

            field = value;
        }
    }

    /// <summary>Shown while it is on.</summary>
    public SceneObject? Mark { get; set; }

    /// <summary>Raised on every change, by the player or by code.</summary>
    public event Action<bool>? OnChanged;

    public bool IsOn
    {
        get;
        set
        {
            if (field == value || (!value && Group is { } group && group.Needs(this)))
                return;

            field = value;
            Show();
            if (value)
                Group?.TurnOffOthers(this);
            OnChanged?.Invoke(value);
        }
    }

    protected override bool IsChosen => IsOn;

    void IPointerClick.OnPointerClick(PointerEvent pointer)
    {
        if (pointer.Button == 0 && IsUsable)
            IsOn = !IsOn;
    }

    private protected override void EngineEnabled()
    {
        base.EngineEnabled();
        Group?.Members.Add(this);
        Show();
    }

    private protected override void EngineDisabled()
    {
        base.EngineDisabled();
        Group?.Members.Remove(this);
    }

    private void Show()
    {
        if (Mark.Exists())
            Mark.Active = IsOn;
        Redraw();
    }
}
