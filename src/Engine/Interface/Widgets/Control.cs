using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// Something to press. Pictures and texts of its object and below show by themselves how it is: painted pieces in the state's colours,
/// icons and texts greyed when it can't be used.
/// </summary>
public abstract class Control : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    /// <summary>The face of a pressed button lies lower, and what stands on it too.</summary>
    internal static readonly Vector2 Pressed = new(0, -6);

    private bool _over, _down;

    /// <summary>Off: greyed, and it does nothing. It still takes the pointer, and other components on its object hear it.</summary>
    public virtual bool Interactable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Redraw();
        }
    } = true;

    /// <summary>Interactable, and so is every group above.</summary>
    public bool IsUsable
    {
        get
        {
            if (!IsLive || !Interactable)
                return false;
            for (var at = Object.Rectangle; at != null; at = at.ParentRectangle)
                if (at.Parts.Group is { Interactable: false })
                    return false;
            return true;
        }
    }

    /// <summary>Shown as chosen while nothing else is to be said.</summary>
    protected virtual bool IsChosen => false;

    internal PieceState Look(bool usable) =>
        !usable || !Interactable ? PieceState.Disabled
        : _down && _over ? PieceState.Down
        : IsChosen ? PieceState.Chosen
        : _over ? PieceState.Hover
        : PieceState.Normal;

    void IPointerEnter.OnPointerEnter(PointerEvent pointer) => Show(ref _over, true);
    void IPointerExit.OnPointerExit(PointerEvent pointer) => Show(ref _over, false);

    void IPointerDown.OnPointerDown(PointerEvent pointer)
    {
        if (pointer.Button == 0)
            Show(ref _down, true);
        OnPressed(pointer);
    }

    void IPointerUp.OnPointerUp(PointerEvent pointer)
    {
        Show(ref _down, false);
        OnReleased(pointer);
    }

    /// <summary>Also when it can't be used.</summary>
    protected virtual void OnPressed(PointerEvent pointer) { }
    protected virtual void OnReleased(PointerEvent pointer) { }

    /// <summary>After a change of <see cref="IsChosen"/>.</summary>
    protected void Redraw()
    {
        if (IsLive && Object.Rectangle is { } rectangle)
            Interface.Redraw(rectangle);
    }

    private void Show(ref bool state, bool value)
    {
        if (state == value)
            return;
        state = value;
        Redraw();
    }

    private protected override void EngineEnabled()
    {
        if (Object.Rectangle is { } rectangle)
            rectangle.Parts.Control = this;
        Redraw();
    }

    private protected override void EngineDisabled()
    {
        (_over, _down) = (false, false);
        if (Object.Rectangle is not { } rectangle)
            return;
        rectangle.Parts.Control = null;
        Interface.Redraw(rectangle);
    }
}
