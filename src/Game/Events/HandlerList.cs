using System.Runtime.CompilerServices;
using Embermoor.Engine;

namespace Embermoor.Events;

internal interface IHandlerList
{
    void Append(IHandlerList other);
}

/// <summary>The handlers of one event type. Removed and dead handlers leave empty slots, which are cleared after a push.</summary>
internal sealed class HandlerList<T> : IHandlerList where T : struct, IEvent
{
    // Ties a handler's life to that of its subscriber, so that a weak reference to the handler is all the list needs.
    private static readonly ConditionalWeakTable<object, List<Action<T>>> HandlersOf = new();

    private readonly List<Slot> _slots = [];
    private int _runningPushes;
    private bool _hasGaps;

    public void Add(Action<T> handler)
    {
        HandlersOf.GetOrCreateValue(handler.Target!).Add(handler);
        _slots.Add(new Slot(new WeakReference<Action<T>>(handler), handler.Target is IDestroyable));
    }

    public void Remove(Action<T> handler)
    {
        var index = IndexOf(handler);
        if (index < 0)
            return;

        _slots[index] = default;
        if (HandlersOf.TryGetValue(handler.Target!, out var handlers))
            handlers.Remove(handler);
    }

    public bool Contains(Action<T> handler) => IndexOf(handler) >= 0;

    public int CountAlive()
    {
        var count = 0;
        foreach (var slot in _slots)
        {
            if (slot.GetAlive() != null)
                count++;
        }

        return count;
    }

    public void Push(T eventData)
    {
        _runningPushes++;
        try
        {
            // Handlers that subscribe during the push are added beyond this count, so only the next push calls them.
            var count = _slots.Count;
            for (var i = 0; i < count; i++)
                Call(i, eventData);
        }
        finally
        {
            _runningPushes--;
        }

        // Not while an outer push is still running: its loop would skip a handler.
        if (!_hasGaps || _runningPushes > 0)
            return;

        _slots.RemoveAll(static slot => slot.IsEmpty);
        _hasGaps = false;
    }

    public void Append(IHandlerList other) => _slots.AddRange(((HandlerList<T>)other)._slots);

    private void Call(int place, T eventData)
    {
        if (_slots[place].GetAlive() is { } handler)
        {
            handler(eventData);
            return;
        }

        _slots[place] = default;
        _hasGaps = true;
    }

    private int IndexOf(Action<T> handler)
    {
        for (var i = 0; i < _slots.Count; i++)
        {
            if (_slots[i].GetAlive() is { } alive && alive == handler)
                return i;
        }

        return -1;
    }

    private readonly struct Slot(WeakReference<Action<T>> handler, bool canBeDestroyed)
    {
        public bool IsEmpty => handler == null;

        public Action<T>? GetAlive()
        {
            if (handler == null || !handler.TryGetTarget(out var alive))
                return null;

            return canBeDestroyed && ((IDestroyable)alive.Target!).IsDestroyed ? null : alive;
        }
    }
}
