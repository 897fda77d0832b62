using Embermoor.Engine;

namespace Embermoor.Resources.Pools;

/// <summary>The pool of the items with one name, in an <see cref="IdentifiablePoolTable{T}"/>.</summary>
public sealed class IdentifiablePool<TPoolItem>(Func<Task<TPoolItem?>> factory, int capacity, Func<PoolMemory> memory)
    where TPoolItem : class, IIdentifiablePoolItem
{
    /// <summary>Seconds of real time without a request after which idle items are destroyed.</summary>
    public const double UnusedTimeToClean = 15;

    private readonly List<TPoolItem> _inactiveItems = [];
    private double _lastTimeRequested;

    public int InactiveCount => _inactiveItems.Count;

    /// <summary>Takes an idle item. Null if there is none: no new item is created.</summary>
    public TPoolItem? TakeIdle()
    {
        _lastTimeRequested = Time.SinceStart;
        if (_inactiveItems.Count == 0)
            return null;

        var idle = _inactiveItems[0];
        _inactiveItems.RemoveAt(0);
        idle.SetActive(true);
        return idle;
    }

    public async Task<TPoolItem?> GetAsync()
    {
        if (TakeIdle() is { } idle)
            return idle;

        var item = await factory();
        if (item == null)
            Debug.LogError("Identifiable pool failed to create object");
        else
            item.SetActive(true);
        return item;
    }

    public void Release(TPoolItem item)
    {
        item.SetActive(false);
        if (_inactiveItems.Contains(item))
            Debug.Log($"Pool item {item} has already been released");
        else if (memory() != PoolMemory.Enough || (capacity > 0 && _inactiveItems.Count >= capacity))
            item.Destroy();
        else
            _inactiveItems.Add(item);
    }

    public void Remove(TPoolItem item) => _inactiveItems.Remove(item);

    public void ClearOnTimeout()
    {
        var state = memory();
        if (state == PoolMemory.Unknown || (state == PoolMemory.Enough && Time.SinceStart - _lastTimeRequested < UnusedTimeToClean))
            return;

        foreach (var item in _inactiveItems)
            item.Destroy();
        _inactiveItems.Clear();
    }
}

public enum PoolMemory
{
    Enough,
    Low,

    /// <summary>The game is quitting, so the memory is no longer measured.</summary>
    Unknown,
}
