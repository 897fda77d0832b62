using Embermoor.Engine;

namespace Embermoor.UI.Kit.Lists;

/// <summary>
/// A scroll view inside another one. If a drag starts along an axis that this view doesn't scroll, the outer view gets the whole drag.
/// </summary>
public sealed class NestedScrollView : ScrollView
{
    private bool _routeToParent;

    public override void OnPotentialDrag(PointerEvent pointer)
    {
        Pointer.Pass<IPointerDrag>(Object.Parent, pointer, static (outer, e) => outer.OnPotentialDrag(e));
        base.OnPotentialDrag(pointer);
    }

    public override void OnBeginDrag(PointerEvent pointer)
    {
        var moved = pointer.Position - pointer.PressedAt;
        var (across, up) = (MathF.Abs(moved.X), MathF.Abs(moved.Y));
        _routeToParent = (!Horizontal && across > up) || (!Vertical && across < up);
        if (_routeToParent)
            Pointer.Pass<IPointerDrag>(Object.Parent, pointer, static (outer, e) => outer.OnBeginDrag(e));
        else
            base.OnBeginDrag(pointer);
    }

    public override void OnDrag(PointerEvent pointer)
    {
        if (_routeToParent)
            Pointer.Pass<IPointerDrag>(Object.Parent, pointer, static (outer, e) => outer.OnDrag(e));
        else
            base.OnDrag(pointer);
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        if (_routeToParent)
            Pointer.Pass<IPointerDrag>(Object.Parent, pointer, static (outer, e) => outer.OnEndDrag(e));
        else
            base.OnEndDrag(pointer);

        _routeToParent = false;
    }

    /// <summary>
    /// Passes the mouse wheel to the outer view if this view scrolls only sideways, so that the page keeps scrolling. Otherwise scrolls
    /// this view, unless it is a carousel.
    /// </summary>
    public override void OnPointerWheel(PointerEvent pointer)
    {
        var isPassedOn = !Vertical && Pointer.Pass<IPointerWheel>(Object.Parent, pointer, static (outer, e) => outer.OnPointerWheel(e));
        if (!isPassedOn && Get<StablePositionScrollView>() == null)
            base.OnPointerWheel(pointer);
    }
}
