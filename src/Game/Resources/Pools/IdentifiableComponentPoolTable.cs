using Embermoor.Engine;

namespace Embermoor.Resources.Pools;

/// <summary>An <see cref="IdentifiablePoolTable{T}"/> for scene objects. They are kept under one container object.</summary>
public sealed class IdentifiableComponentPoolTable<TPoolItem>(
    IIdentifiableSpawnFactory<TPoolItem> factory, string? poolName, CancellationToken token, int capacity = -1)
    : IdentifiablePoolTable<TPoolItem>(factory, token, capacity) where TPoolItem : IdentifiableComponentPoolItem
{
    public SceneObject Container { get; set; } = new($"Pool_{poolName ?? typeof(TPoolItem).Name}");

    /// <summary>Takes an item and places it at the spawn point. The spawn point's parent is ignored.</summary>
    public async Task<TPoolItem> GetItemAsync(string id, SpawnPoint spawnPoint)
    {
        var item = await GetItemAsync(id) ?? throw new InvalidOperationException($"Nothing to spawn for \"{id}\"");
        PrepareNewItem(item);
        item.Transform.Position = spawnPoint.Position;
        return item;
    }

    protected override void PrepareNewItem(TPoolItem item)
    {
        if (item.Object.Parent != Container)
            item.Object.SetParent(Container, keepWorldPlacement: false);
    }
}
