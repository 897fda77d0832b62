using System.Numerics;

namespace Embermoor.Engine;

/// <summary>One button from its press to its release.</summary>
internal sealed class PointerPress
{
    /// <summary>The drag threshold: a finger is never quite still.</summary>
    private const float DragBegins = 10;

    /// <summary>The same for a drag that would cost a button in a list its click: a mouse often still moves when it clicks.</summary>
    private const float DragBeatsClick = 24;

    private SceneObject? _pressed, _clicked, _dragged;
    private Vector2 _start;
    private float _clickedScale;
    private bool _drags;

    public SceneObject? Dragged => _drags ? _dragged : null;

    public void Begin(SceneObject? under, PointerEvent pointer)
    {
        _start = pointer.PressedAt = pointer.Position;
        _drags = false;
        _clicked = Pointer.Nearest<IPointerClick>(under);
        _clickedScale = _clicked?.Transform.LocalScale.X ?? 1;
        _pressed = Pointer.Nearest<IPointerDown>(under) ?? Pointer.Nearest<IPointerUp>(under);
        _dragged = Pointer.Nearest<IPointerDrag>(under);
        Pointer.Send<IPointerDown>(_pressed, pointer, static (target, e) => target.OnPointerDown(e));
        Pointer.Send<IPointerDrag>(_dragged, pointer, static (target, e) => target.OnPotentialDrag(e));
    }

    public void Move(PointerEvent pointer)
    {
        if (_dragged == null)
            return;

        pointer.PressedAt = _start;
        if (!_drags)
        {
            var begins = _clicked != _dragged && _clicked?.IsWithin(_dragged) == true ? DragBeatsClick : DragBegins;
            if (Vector2.DistanceSquared(pointer.Position, _start) < begins * begins)
                return;

            _drags = true;
            if (_dragged != _clicked)
                _clicked = null;
            if (_dragged != _pressed)
                LetGo(pointer);
            Pointer.Send<IPointerDrag>(_dragged, pointer, static (target, e) => target.OnBeginDrag(e));
        }

        Pointer.Send<IPointerDrag>(_dragged, pointer, static (target, e) => target.OnDrag(e));
    }

    /// <summary>Ends it without a click.</summary>
    public void Cancel(PointerEvent pointer)
    {
        _clicked = null;
        End(null, pointer);
    }

    /// <param name="under">What the pointer is over now.</param>
    public void End(SceneObject? under, PointerEvent pointer)
    {
        pointer.PressedAt = _start;
        var (clicked, dragged) = (_clicked, _drags ? _dragged : null);
        _dragged = null;
        var isClick = clicked != null && (clicked == Pointer.Nearest<IPointerClick>(under) || ShrankAway(clicked, pointer));
        LetGo(pointer);
        if (isClick)
            Pointer.Send<IPointerClick>(clicked, pointer, static (target, e) => target.OnPointerClick(e));
        Pointer.Send<IPointerDrag>(dragged, pointer, static (target, e) => target.OnEndDrag(e));
    }

    /// <summary>A button that is squeezed near its edge slips from under a pointer that hasn't moved.</summary>
    private bool ShrankAway(SceneObject clicked, PointerEvent pointer) =>
        clicked.Exists() && clicked.Transform.LocalScale.X < _clickedScale && clicked.Rectangle?.Contains(pointer.Position) == false
        && Vector2.DistanceSquared(pointer.Position, _start) < DragBegins * DragBegins;

    private void LetGo(PointerEvent pointer)
    {
        var pressed = _pressed;
        (_pressed, _clicked) = (null, null);
        Pointer.Send<IPointerUp>(pressed, pointer, static (target, e) => target.OnPointerUp(e));
    }
}
