using Embermoor.Engine;

namespace Embermoor.Resources.Pools;

public interface IComponentSpawnFactory<out T> : ISpawnFactory<T> where T : ComponentPoolItem;

/// <summary>Creates pool items by copying a template.</summary>
public sealed class ComponentSpawnFactory<T>(T template) : IComponentSpawnFactory<T> where T : ComponentPoolItem
{
    public T Spawn() => template.Spawn();
}

/// <summary>A pool of scene objects of one kind. New ones are placed under its root.</summary>
public sealed class ComponentPool<T>(IComponentSpawnFactory<T> factory, SceneObject? root) : Pool<T>(factory) where T : ComponentPoolItem
{
    /// <summary>Creates the pool with a root object of its own, which is named "~", the pool's name and "_Pool".</summary>
    public ComponentPool(IComponentSpawnFactory<T> factory, string? poolName = null)
        : this(factory, new SceneObject($"~{poolName ?? typeof(T).Name}_Pool")) { }

    /// <summary>Takes an item and places it at the spawn point. The spawn point's parent is ignored.</summary>
    public T GetItem(SpawnPoint spawnPoint)
    {
        var item = GetItem();
        item.Transform.Position = spawnPoint.Position;
        return item;
    }

    protected override void PrepareNewItem(T item)
    {
        if (root.Exists())
            item.Object.SetParent(root, keepWorldPlacement: false);
    }
}

/// <summary>A scene object that goes back to its <see cref="ComponentPool{T}"/>.</summary>
public abstract class ComponentPoolItem : Component, IPoolItem
{
    private Action<IPoolItem>? _callback;

    public virtual void SetReturnCallback(Action<IPoolItem> callback) => _callback = callback;
    public virtual void ReturnToPool() => _callback?.Invoke(this);
    public virtual void SetActive(bool value) => Object.Active = value;
}
