using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// The base of pressable widgets. Images and labels at and below its object follow its state: kit pieces take the state's colours, icons
/// and texts turn grey when it is disabled.
/// </summary>
public abstract class Control : RectanglePart, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    /// <summary>The face of a pressed button lies lower, and what stands on it too.</summary>
    internal static readonly Vector2 Pressed = new(0, -6);

    private bool _over, _down;

    /// <summary>Off: greyed and inactive. It still takes the pointer, and other components on its object receive the events.</summary>
    public virtual bool Interactable { get; set => Change(ref field, value); } = true;

    /// <summary>Not reported by <see cref="Pointer.ControlPressed"/>, so that it makes no sound.</summary>
    public bool Silent { get; set; }

    /// <summary>A player could press it now: usable, in the topmost
    /// <see cref="BackLayer"/>, and neither hidden, covered nor blocked.</summary>
    public bool IsReachable => IsUsable && Pointer.Enabled && BackKey.Reaches(this) && !IsFadedOut
        && PointerHit.Find(Runtime.Current.Interface, Centre)?.IsWithin(Object) == true;

    /// <summary>Interactable, and so is every group above.</summary>
    public bool IsUsable
    {
        get
        {
            if (!IsLive || !Interactable)
                return false;

            for (var at = Object.Rectangle; at != null; at = at.ParentRectangle)
            {
                if (at.Parts.Group is { Interactable: false })
                    return false;
            }

            return true;
        }
    }

    private Vector2 Centre => Rectangle.ToWorld(new Vector3(Rectangle.LowerLeft + Rectangle.ShownSize / 2, 0)).AsVector2();

    private bool IsFadedOut
    {
        get
        {
            for (var at = Object.Rectangle; at != null; at = at.ParentRectangle)
            {
                if (at.Parts.Group is { Alpha: <= 0 })
                    return true;
            }

            return false;
        }
    }

    /// <summary>Drawn in the chosen state unless another state applies.</summary>
    protected virtual bool IsChosen => false;

    /// <summary>A whole click, as from the pointer: every component of its object hears it.</summary>
    public void Press()
    {
        var pointer = new PointerEvent { Position = Centre, PressedAt = Centre };
        Pointer.Send<IPointerDown>(Object, pointer, static (target, e) => target.OnPointerDown(e));
        Pointer.Send<IPointerUp>(Object, pointer, static (target, e) => target.OnPointerUp(e));
        Pointer.Send<IPointerClick>(Object, pointer, static (target, e) => target.OnPointerClick(e));
    }

    internal PieceState Look(bool usable) =>
        !usable || !Interactable ? PieceState.Disabled
        : _down && _over ? PieceState.Down
        : IsChosen ? PieceState.Chosen
        : _over ? PieceState.Hover
        : PieceState.Normal;

    void IPointerEnter.OnPointerEnter(PointerEvent pointer) => Change(ref _over, true);
    void IPointerExit.OnPointerExit(PointerEvent pointer) => Change(ref _over, false);

    void IPointerDown.OnPointerDown(PointerEvent pointer)
    {
        if (pointer.Button == 0)
            Change(ref _down, true);
        if (pointer.Button == 0 && !Silent && IsUsable)
            Runtime.Current.Pointer.ControlPressed?.Invoke(this);
        OnPressed(pointer);
    }

    void IPointerUp.OnPointerUp(PointerEvent pointer)
    {
        Change(ref _down, false);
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

    private protected override void Register(RectangleParts parts) => parts.Control = IsLive ? this : null;

    private protected override void EngineDisabled()
    {
        (_over, _down) = (false, false);
        base.EngineDisabled();
    }
}
