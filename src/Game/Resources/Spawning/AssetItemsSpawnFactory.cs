using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Tables;

namespace Embermoor.Resources.Spawning;

/// <summary>Copies templates that are called like their id.</summary>
public sealed class AssetItemsSpawnFactory : IIdentifiableSpawnFactory<AssetItem>
{
    public AssetItem Spawn(string name) =>
        (Content.Load<Template>(name) ?? throw new KeyNotFoundException($"There is no template \"{name}\"")).Spawn().Get<AssetItem>()
        ?? throw new InvalidOperationException($"The template \"{name}\" has no AssetItem");

    public Task<AssetItem?> SpawnAsync(string name) => Task.FromResult<AssetItem?>(Spawn(name));
}
