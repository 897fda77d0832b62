using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Turns raw pointer input into events for the objects under the pointer.</summary>
internal sealed class PointerInput(InterfaceState state)
{
    private const int Buttons = 3;
    private const double DoubleClickSeconds = 0.4;
    private const float SameSpot = 12;

    private readonly PointerEvent _event = new();
    private readonly PointerPress?[] _presses = new PointerPress?[Buttons];
    private readonly PointerPress[] _spare = [new(), new(), new()];

    /// <summary>The objects that received an enter event, innermost first.</summary>
    private readonly List<SceneObject> _over = [];
    private SceneObject? _under;
    private (Vector2 Place, int Changes) _looked = (default, -1);
    private (Control? Control, Vector2 Place, double Time) _lastPress;

    public Vector2 Position { get; private set; }

    public Action<Control>? ControlPressed { get; set; }

    public bool Enabled
    {
        get => field || Overrides > 0;
        set
        {
            if (field == value)
                return;

            field = value;
            if (!Enabled)
                Release();
        }
    } = true;

    /// <summary>How many <see cref="InputOverride"/>s are enabled.</summary>
    public int Overrides { get; set; }

    public void Run(List<InputEvent> events)
    {
        for (var i = 0; i < events.Count; i++)
            Take(events[i]);
        // Objects can appear, vanish and move under a resting pointer.
        if (Enabled)
            Look();
    }

    private void Take(in InputEvent happened)
    {
        switch (happened.Kind)
        {
            case InputKind.PointerMoved:
                MoveTo(happened.Position);
                break;
            case InputKind.PointerDown when Enabled && happened.Code is >= 0 and < Buttons:
                MoveTo(happened.Position);
                Begin(happened.Code);
                break;
            case InputKind.PointerUp when happened.Code is >= 0 and < Buttons:
                MoveTo(happened.Position);
                End(happened.Code);
                break;
            case InputKind.Wheel when Enabled:
                Look();
                Pointer.Pass<IPointerWheel>(_under, Event(0, happened.Position), static (target, e) => target.OnPointerWheel(e));
                break;
            case InputKind.FocusLost:
                Release();
                break;
        }
    }

    private void MoveTo(Vector2 position)
    {
        if (position == Position)
            return;

        var moved = position - Position;
        Position = position;
        if (!Enabled)
            return;

        Look(moved);
        for (var button = 0; button < Buttons; button++)
            _presses[button]?.Move(Event(button, default, moved));
    }

    private void Begin(int button)
    {
        Look();
        // A release can get lost between windows.
        _presses[button]?.Cancel(Event(button));
        _presses[button] = null;
        if (Runtime.Current.Keys.Typing is { } field && !_over.Contains(field.Object))
            field.EndEdit();
        if (IsMeantForAnother(_under?.GetInParents<Control>()))
            return;

        _presses[button] = _spare[button];
        _spare[button].Begin(_under, Event(button));
    }

    /// <summary>
    /// Whether this is the second click of a double click, and the first one has brought another control under the pointer.
    /// </summary>
    private bool IsMeantForAnother(Control? control)
    {
        var (last, place, time) = _lastPress;
        if (control != null && last is not null && control != last
            && Clock.Real.Seconds < time + DoubleClickSeconds && Vector2.Distance(place, Position) < SameSpot)
        {
            return true;
        }

        _lastPress = (control, Position, Clock.Real.Seconds);
        return false;
    }

    private void End(int button)
    {
        if (_presses[button] is not { } press)
            return;

        _presses[button] = null;
        _looked.Changes = -1;
        Look();
        press.End(_under, Event(button));
    }

    /// <summary>Cancels all presses and drags, without a click.</summary>
    private void Release()
    {
        for (var button = 0; button < Buttons; button++)
        {
            if (_presses[button] is not { } press)
                continue;

            _presses[button] = null;
            press.Cancel(Event(button));
        }

        Enter(null);
        _looked.Changes = -1;
    }

    private void Look(Vector2 moved = default)
    {
        if (_looked == (Position, state.Changes))
            return;

        _looked = (Position, state.Changes);
        Enter(Find(), moved);
    }

    /// <summary>While something is dragged, nothing else notices the pointer, or the hero would walk under tooltips.</summary>
    private SceneObject? Find()
    {
        var found = PointerHit.Find(state, Position);
        foreach (var press in _presses)
        {
            if (press?.Dragged is { } dragged && found?.IsWithin(dragged) != true)
                return null;
        }

        return found;
    }

    /// <summary>Hovering over a child also hovers over its parents.</summary>
    private void Enter(SceneObject? under, Vector2 moved = default)
    {
        if (under == _under)
            return;

        _under = under;
        // A listener can change what is under the pointer; the remaining objects were then already notified.
        for (var i = 0; i < _over.Count && _under == under;)
        {
            var left = _over[i];
            if (under?.IsWithin(left) == true)
            {
                i++;
                continue;
            }

            _over.RemoveAt(i);
            Pointer.Send<IPointerExit>(left, Event(0), static (target, e) => target.OnPointerExit(e));
        }

        var entered = 0;
        for (var o = under; o != null && _under == under; o = o.Parent)
        {
            if (_over.Contains(o))
                continue;

            _over.Insert(entered++, o);
            Pointer.Send<IPointerEnter>(o, Event(0, default, moved), static (target, e) => target.OnPointerEnter(e));
        }
    }

    private PointerEvent Event(int button, Vector2 wheel = default, Vector2 moved = default)
    {
        (_event.Position, _event.Button, _event.Wheel) = (Position, button, wheel);
        _event.Moved = moved;
        return _event;
    }
}
