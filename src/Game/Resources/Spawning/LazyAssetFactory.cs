using System.Numerics;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Tables;

namespace Embermoor.Resources.Spawning;

/// <summary>Spawns enemies by id. An enemy whose template couldn't be downloaded is replaced by a substitute.</summary>
public sealed class LazyAssetFactory : AssetItemsSpawnFactory, IIdentifiableComponentSpawnFactory<AssetItem>
{
    private readonly FallbackSpawnsConfig? _fallbackSpawns = Content.Load<FallbackSpawnsConfig>("FallbackSpawns");

    /// <summary>Spawns an enemy without waiting. Finds only templates in the game's own content, and those loaded before.</summary>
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
