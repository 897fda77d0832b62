namespace Embermoor.Events;

/// <summary>
/// The bus on which features say what happened. A push calls the handlers of that record at once, in the order in which
/// they subscribed. Subscribers are held weakly: one that was collected or destroyed is no longer called.
/// </summary>
public sealed class EventManager
{
    // Indexed by EventIndex<T>, which makes finding a record's handlers as cheap as reading an array.
    private IHandlerList?[] _lists = new IHandlerList?[256];

    /// <summary>
    /// Subscribes a method to an event. Something else has to keep the method's object alive, since the bus only holds a weak reference.
    /// </summary>
    public void SubscribeTo<T>(Action<T> eventHandler) where T : struct, IEvent
    {
        RequireTarget(eventHandler);
        var list = Find<T>() ?? Create<T>();
        if (list.Contains(eventHandler))
            throw new Exception("Already subscribed to this event");

        list.Add(eventHandler);
    }

    public void UnSubscribeFrom<T>(Action<T> eventHandler) where T : struct, IEvent
    {
        RequireTarget(eventHandler);
        Find<T>()?.Remove(eventHandler);
    }

    public bool IsSubscribed<T>(Action<T> eventHandler) where T : struct, IEvent => Find<T>()?.Contains(eventHandler) ?? false;

    public int SubscribedCount<T>() where T : struct, IEvent => Find<T>()?.CountAlive() ?? 0;

    public void PushEvent<T>() where T : struct, IEvent => PushEvent(default(T));

    /// <summary>
    /// Calls all handlers of the event before it returns. An exception in a handler is not caught, so it reaches the caller.
    /// </summary>
    public void PushEvent<T>(T eventData) where T : struct, IEvent => Find<T>()?.Push(eventData);

    /// <summary>
    /// Adds the handlers of this event bus to another one. If the other one has no handlers for an event yet, both share one list from then
    /// on, so later handlers are called by both.
    /// </summary>
    public void CopyTo(EventManager other)
    {
        other.Reserve(_lists.Length);
        for (var i = 0; i < _lists.Length; i++)
        {
            if (other._lists[i] is { } existing && _lists[i] is { } added)
                existing.Append(added);
            else
                other._lists[i] ??= _lists[i];
        }
    }

    private HandlerList<T>? Find<T>() where T : struct, IEvent
    {
        var index = EventIndex<T>.Value;
        var lists = _lists;
        return index < lists.Length ? (HandlerList<T>?)lists[index] : null;
    }

    private HandlerList<T> Create<T>() where T : struct, IEvent
    {
        var list = new HandlerList<T>();
        Reserve(EventIndex<T>.Value + 1);
        _lists[EventIndex<T>.Value] = list;
        return list;
    }

    private void Reserve(int length)
    {
        if (length > _lists.Length)
            Array.Resize(ref _lists, Math.Max(length, _lists.Length * 2));
    }

    private static void RequireTarget(Delegate handler)
    {
        if (handler.Target == null)
        {
            throw new NotImplementedException(
                "Delegate does not contain a reference to the Target." +
                "Events for static delegates that does not contains links for non-static objects not implemented.");
        }
    }
}

internal static class EventIndex
{
    private static int _count;

    public static int Next() => Interlocked.Increment(ref _count) - 1;
}

internal static class EventIndex<T> where T : struct, IEvent
{
    public static readonly int Value = EventIndex.Next();
}
