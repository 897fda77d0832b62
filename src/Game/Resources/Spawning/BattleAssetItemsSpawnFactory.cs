using System.Numerics;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Tables;

namespace Embermoor.Resources.Spawning;

/// <summary>Spawns copies of the templates in <see cref="BattleCommonResources"/>, and returns their component of the type T.</summary>
public class BattleAssetItemsSpawnFactory<T>(BattleCommonResources resources) : IIdentifiableComponentSpawnFactory<T>
    where T : IdentifiableComponentPoolItem
{
    public virtual T? Spawn(string id)
    {
        if (resources.TryGetItemById(id, out var template))
            return template.Object.Spawn().Get<T>();

        Debug.LogError($"Effect not found: {id}");
        return null;
    }

    public T? Spawn(string id, SpawnPoint point) =>
        resources.TryGetItemById(id, out var template)
            ? template.Object.Spawn(point.Position, Quaternion.Identity).Get<T>()
            : throw new KeyNotFoundException($"The battle's table doesn't list \"{id}\"");

    public async Task<T?> SpawnAsync(string id)
    {
        await Frame.Next();
        return Spawn(id);
    }
}

public sealed class BattleAssetItemsSpawnFactory(BattleCommonResources resources)
    : BattleAssetItemsSpawnFactory<BattleAssetItem>(resources);
