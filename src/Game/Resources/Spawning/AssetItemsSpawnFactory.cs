using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Tables;

namespace Embermoor.Resources.Spawning;

/// <summary>
/// Copies templates by their id. One is looked for when it is first asked for: in the game's content, then among the downloads.
/// </summary>
public class AssetItemsSpawnFactory : IIdentifiableSpawnFactory<AssetItem>
{
    private readonly SemaphoreSlim _gate = new(1);

    protected Dictionary<string, AssetItem> Cache { get; } = [];

    /// <summary>Always null: finding a template may take a download.</summary>
    public virtual AssetItem? Spawn(string id) => null;

    public async Task<AssetItem?> SpawnAsync(string id)
    {
        if (Cache.TryGetValue(id, out var known))
            return Copy(known, id);

        await _gate.WaitAsync();
        try
        {
            return Copy(await FindAsync(id)
                ?? FindFallback(id) ?? throw new KeyNotFoundException($"There is nothing to build \"{id}\" from"), id);
        }
        finally
        {
            _gate.Release();
        }
    }

    /// <summary>Looked for again at each spawn, since the real one may have come meanwhile.</summary>
    protected virtual AssetItem? FindFallback(string id) => null;

    protected static AssetItem? On(Template? template) => template?.Root.Get<AssetItem>();

    /// <summary>It goes back to the pool of the id it was asked for.</summary>
    protected static AssetItem Copy(AssetItem template, string id)
    {
        var item = template.Spawn();
        if (item.Id != id)
            item.SetFallbackId(id);

        return item;
    }

    private async Task<AssetItem?> FindAsync(string id)
    {
        if (Cache.TryGetValue(id, out var known))
            return known;

        var found = On(await Content.LoadAsync<Template>(id)) ?? await LoadFromBundleAsync(id);
        if (found != null)
            Cache[id] = found;

        return found;
    }

    private async Task<AssetItem?> LoadFromBundleAsync(string id)
    {
        var bundles = GameCore.Instance.CoreLogicManager.BundlesLoader;
        if (!bundles.IsDownloaded(id))
            return null;

        try
        {
            return On(await bundles.LoadAsync<Template>(id));
        }
        catch (ContentException mistake)
        {
            Debug.LogException(mistake);
            return null;
        }
        finally
        {
            bundles.Unload(false);
        }
    }
}
