using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Shows which part of a list is in sight, and scrolls it by a drag or a press. It is hidden while everything fits.</summary>
public sealed class Scrollbar : Control, IPointerDrag, ILateUpdate
{
    private const float ShortestHandle = 48;

    /// <summary>Where the handle was taken hold of, from its start, as a share of the bar.</summary>
    private float _grip;
    private float _start, _length = 1;

    /// <summary>None: the nearest one above.</summary>
    public ScrollView? View { get; set; }

    /// <summary>Its anchors are moved.</summary>
    [Content(Required = true)]
    public Rectangle Handle { get; set; } = null!;

    private int Axis => View is { Vertical: false } ? 0 : 1;

    public void LateUpdate()
    {
        if (View?.Content is not { ParentRectangle: { } viewport } content)
            return;

        var (axis, inSight) = (Axis, viewport.ShownSize[Axis] / MathF.Max(1, content.ShownSize[Axis]));
        var isNeeded = inSight < 0.999f;
        if (Rectangle.Parts.Group is { } group)
            (group.Alpha, group.TakesPointer) = (isNeeded ? 1 : 0, isNeeded);
        if (!isNeeded)
            return;

        _length = MathF.Min(1, MathF.Max(inSight, ShortestHandle / Rectangle.ShownSize[axis]));
        _start = Math.Clamp(View.Position[axis], 0, 1) * (1 - _length);
        (Handle.AnchorMin, Handle.AnchorMax) = (Vector2.Zero.With(axis, _start), Vector2.One.With(axis, _start + _length));
    }

    void IPointerDrag.OnDrag(PointerEvent pointer) => ScrollTo(pointer);

    protected override void OnCreated() => View ??= GetInParents<ScrollView>();

    protected override void OnPressed(PointerEvent pointer)
    {
        _grip = ShareAt(pointer) - _start;
        if (_grip < 0 || _grip > _length)
            _grip = _length / 2;
        ScrollTo(pointer);
    }

    private float ShareAt(PointerEvent pointer) =>
        (Rectangle.ToLocal(new Vector3(pointer.Position, 0))[Axis] - Rectangle.LowerLeft[Axis]) / Rectangle.ShownSize[Axis];

    private void ScrollTo(PointerEvent pointer)
    {
        if (View == null || pointer.Button != 0 || _length >= 1)
            return;

        View.StopMovement();
        View.Position = View.Position.With(Axis, Math.Clamp((ShareAt(pointer) - _grip) / (1 - _length), 0, 1));
    }
}
