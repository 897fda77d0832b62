using System.Numerics;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Tables;

namespace Embermoor.Resources.Spawning;

/// <summary>Copies enemies. Others stand in for those that couldn't be downloaded.</summary>
public sealed class LazyAssetFactory : AssetItemsSpawnFactory, IIdentifiableComponentSpawnFactory<AssetItem>
{
    private readonly FallbackSpawnsConfig? _fallbackSpawns = Content.Load<FallbackSpawnsConfig>("FallbackSpawns");

    /// <summary>Only from the game's content.</summary>
    public override AssetItem Spawn(string id)
    {
        if (!Cache.TryGetValue(id, out var template))
            Cache[id] = template = On(Content.Load<Template>(id)) ?? throw new KeyNotFoundException($"There is no template \"{id}\"");

        return Copy(template, id);
    }

    public AssetItem Spawn(string id, SpawnPoint point)
    {
        var item = Spawn(id);
        if (point.Parent != null)
            item.Object.SetParent(point.Parent);

        item.Transform.SetPositionAndRotation(point.Position, Quaternion.Identity);
        return item;
    }

    public void ClearCache() => Cache.Clear();

    protected override AssetItem? FindFallback(string id)
    {
        Debug.LogWarning($"\"{id}\" isn't here; another one stands in");
        return On(_fallbackSpawns?.GetFallbackPrefabById(id));
    }
}
