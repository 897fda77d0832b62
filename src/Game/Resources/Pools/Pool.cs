namespace Embermoor.Resources.Pools;

/// <summary>Recycles objects of one kind. It never shrinks; what was returned first is handed out first.</summary>
public class Pool<T>(ISpawnFactory<T> factory) where T : IPoolItem
{
    private readonly Queue<T> _items = [];
    private readonly ISpawnFactory<T> _factory = factory ?? throw new NullReferenceException("Factory is null");
    private Action<IPoolItem>? _return;

    public T GetItem()
    {
        T item;
        if (_items.TryDequeue(out var idle))
        {
            item = idle;
            item.SetActive(true);
        }
        else
        {
            item = _factory.Spawn();
            PrepareNewItem(item);
        }
        // An item may forget its callback when it goes back.
        item.SetReturnCallback(_return ??= ReturnItem);
        return item;
    }

    protected virtual void PrepareNewItem(T item) { }

    private void ReturnItem(IPoolItem returned)
    {
        if (returned is not T item)
            return;

        item.SetActive(false);
        _items.Enqueue(item);
    }
}
