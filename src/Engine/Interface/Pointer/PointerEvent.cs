using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A pointer event. Valid only during the call, because the instance is reused.</summary>
public sealed class PointerEvent
{
    internal PointerEvent() { }

    /// <summary>In screen units.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Movement since the last event.</summary>
    public Vector2 Moved { get; internal set; }

    /// <summary>Where the button was pressed.</summary>
    public Vector2 PressedAt { get; internal set; }

    /// <summary>0 is the first one.</summary>
    public int Button { get; internal set; }

    /// <summary>Notches: x to the right, y upward.</summary>
    public Vector2 Wheel { get; internal set; }
}

/// <remarks>
/// A component that has one of these interfaces hears that kind of event when its object, or something in it that handles nothing
/// of the kind, lies topmost under the pointer.
/// </remarks>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>Goes to the object that got the down, wherever the pointer is by then.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>After the up, if the pointer is still over the object and nobody else was dragged meanwhile.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>Being over a child counts as being over the parent. Also while a button is held on something else.</summary>
public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent pointer);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent pointer);
}

public interface IPointerDrag
{
    /// <summary>At the press, before anything has moved.</summary>
    void OnPotentialDrag(PointerEvent pointer) { }

    void OnBeginDrag(PointerEvent pointer) { }
    void OnDrag(PointerEvent pointer);
    void OnEndDrag(PointerEvent pointer) { }
}

public interface IPointerWheel
{
    void OnPointerWheel(PointerEvent pointer);
}
