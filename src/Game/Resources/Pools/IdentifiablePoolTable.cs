using System.Text;
using Embermoor.Core.Memory;
using Embermoor.Engine;

namespace Embermoor.Resources.Pools;

/// <summary>
/// Holds one pool of items for each name. The idle items of a name are destroyed after a while without a request for them.
/// </summary>
public class IdentifiablePoolTable<TPoolItem> where TPoolItem : class, IIdentifiablePoolItem
{
    private const double SweepPeriod = 10;

    private readonly OrderedDictionary<string, IdentifiablePool<TPoolItem>> _pools = [];
    private readonly IIdentifiableSpawnFactory<TPoolItem> _factory;
    private readonly int _capacity;
    private readonly Func<PoolMemory> _memory;
    private readonly Action<string, IIdentifiablePoolItem> _return;

    /// <param name="capacity">Most idle items of one name; 0 or less is no limit.</param>
    /// <param name="token">Stops the regular clean-up of idle items. The table itself keeps working.</param>
    public IdentifiablePoolTable(
        IIdentifiableSpawnFactory<TPoolItem> factory, CancellationToken token, int capacity, Func<PoolMemory>? memory = null)
    {
        _factory = factory;
        _capacity = capacity;
        _memory = memory ?? ReadDeviceMemory;
        _return = ReturnItem;
        SweepAsync(token).Forget();
    }

    /// <summary>Takes an idle item. Null if there is none. For frequent callers that don't want to wait for a new item.</summary>
    public TPoolItem? TakeIdleItem(string name) => _pools.TryGetValue(name, out var pool) ? pool.TakeIdle() : null;

    /// <summary>Takes an idle item or creates a new one. Null if the factory can't create one.</summary>
    public Task<TPoolItem?> GetItemAsync(string name)
    {
        if (!_pools.TryGetValue(name, out var pool))
            _pools.Add(name, pool = new IdentifiablePool<TPoolItem>(() => CreateNewItemAsync(name), _capacity, _memory));
        return pool.GetAsync();
    }

    /// <summary>Removes an item that something else is destroying.</summary>
    public void RemoveItemFromPool(string name, TPoolItem item)
    {
        if (!_pools.TryGetValue(name, out var pool))
            return;

        pool.Release(item);
        pool.Remove(item);
    }

    public override string ToString()
    {
        if (_pools.Count == 0)
            return "Empty";

        var text = new StringBuilder();
        foreach (var (name, pool) in _pools)
            text.Append($"{name}: {pool.InactiveCount}\n");
        return text.ToString();
    }

    /// <summary>Override this to prepare an item that was just created. Called only once for each item.</summary>
    protected virtual void PrepareNewItem(TPoolItem item) { }

    private static PoolMemory ReadDeviceMemory() =>
        Application.IsQuitting ? PoolMemory.Unknown
        : MemoryManagementController.IsEnoughRamMemory(null, cached: true) ? PoolMemory.Enough
        : PoolMemory.Low;

    private async Task<TPoolItem?> CreateNewItemAsync(string name)
    {
        var item = await _factory.SpawnAsync(name);
        if (item == null)
            return null;

        item.SetReturnCallback(_return);
        PrepareNewItem(item);
        return item;
    }

    private void ReturnItem(string name, IIdentifiablePoolItem returned)
    {
        if (returned is TPoolItem item && _pools.TryGetValue(name, out var pool))
            pool.Release(item);
    }

    private async Task SweepAsync(CancellationToken token)
    {
        while (true)
        {
            await Frame.Delay(SweepPeriod, Clock.Game, token);
            foreach (var pool in _pools.Values.ToArray())
            {
                pool.ClearOnTimeout();
                await Frame.Next(token);
            }
        }
    }
}
