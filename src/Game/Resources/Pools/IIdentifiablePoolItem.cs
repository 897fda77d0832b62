namespace Embermoor.Resources.Pools;

/// <summary>
/// An object that is used again instead of being destroyed. It returns to the pool for its name in an <see
/// cref="IdentifiablePoolTable{T}"/>.
/// </summary>
public interface IIdentifiablePoolItem
{
    void SetReturnCallback(Action<string, IIdentifiablePoolItem> callback);
    void ReturnToPool();
    void SetActive(bool value);
    void Destroy();
}

public interface IIdentifiableSpawnFactory<T> where T : IIdentifiablePoolItem
{
    T? Spawn(string name);
    Task<T?> SpawnAsync(string name);
}

public interface IIdentifiableComponentSpawnFactory<T> : IIdentifiableSpawnFactory<T> where T : IdentifiableComponentPoolItem
{
    T? Spawn(string itemName, SpawnPoint point);
}
