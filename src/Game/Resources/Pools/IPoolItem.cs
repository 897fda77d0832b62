namespace Embermoor.Resources.Pools;

/// <summary>Something that lives in a <see cref="Pool{T}"/> while nobody uses it.</summary>
public interface IPoolItem
{
    void SetReturnCallback(Action<IPoolItem> callback);
    void ReturnToPool();
    void SetActive(bool value);
}

public interface ISpawnFactory<out T> where T : IPoolItem
{
    T Spawn();
}
