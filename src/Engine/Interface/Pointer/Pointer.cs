using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The mouse or finger. Components receive its events through <see cref="IPointerDown"/> and the related interfaces.</summary>
public static class Pointer
{
    private static PointerInput State => Runtime.Current.Pointer;

    /// <summary>
    /// One switch for all pointer input, not counted: one unblock undoes any number of blocks. Switching off ends a running press and drag
    /// without a click.
    /// </summary>
    public static bool Enabled
    {
        get => State.Enabled;
        set => State.Enabled = value;
    }

    /// <summary>A usable control went down, by the pointer or by its key.</summary>
    public static event Action<Control> ControlPressed
    {
        add => State.ControlPressed += value;
        remove => State.ControlPressed -= value;
    }

    /// <summary>In screen units.</summary>
    public static Vector2 Position => State.Position;

    /// <summary>Sends an event to the nearest object at or above this one that handles its kind. True if there was one.</summary>
    /// <example><c>Pointer.Pass&lt;IPointerDrag&gt;(Object.Parent, pointer, (target, e) => target.OnBeginDrag(e));</c></example>
    public static bool Pass<T>(SceneObject? from, PointerEvent pointer, Action<T, PointerEvent> call) where T : class
    {
        var target = Nearest<T>(from);
        Send(target, pointer, call);
        return target != null;
    }

    internal static SceneObject? Nearest<T>(SceneObject? from) where T : class
    {
        for (var o = from; o != null; o = o.Parent)
        {
            foreach (var component in o.ComponentList)
            {
                if (component is T && component.IsLive)
                    return o;
            }
        }

        return null;
    }

    /// <summary>Every component of the object that listens.</summary>
    internal static void Send<T>(SceneObject? target, PointerEvent pointer, Action<T, PointerEvent> call) where T : class
    {
        if (!target.Exists())
            return;

        // Those behind a button that closes its own window hear the click all the same.
        var components = target.ComponentList;
        var wasActive = target.ActiveInScene;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not T listener || !wasActive
                || components[i] is not { Enabled: true, IsCreated: true, IsDestroyed: false })
            {
                continue;
            }

            try
            {
                call(listener, pointer);
            }
            catch (Exception error)
            {
                Log.Exception(error, target);
            }
        }
    }
}
