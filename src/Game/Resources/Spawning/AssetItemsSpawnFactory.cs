using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Tables;

namespace Embermoor.Resources.Spawning;

/// <summary>
/// Spawns copies of templates by id. A template is loaded on first use, from the game's content or else from a downloaded bundle.
/// </summary>
public class AssetItemsSpawnFactory : IIdentifiableSpawnFactory<AssetItem>
{
    private readonly SemaphoreSlim _gate = new(1);

    protected Dictionary<string, AssetItem> Cache { get; } = [];

    /// <summary>Always returns null, since a template may have to be downloaded first. Use <see cref="SpawnAsync"/>.</summary>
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

    /// <summary>
    /// A substitute for a template that is not available. Asked for at each spawn, since the real template may have been downloaded
    /// meanwhile.
    /// </summary>
    protected virtual AssetItem? FindFallback(string id) => null;

    protected static AssetItem? On(Template? template) => template?.Root.Get<AssetItem>();

    /// <summary>
    /// Spawns a copy of a template. The copy returns to the pool of the id that was asked for, even if the template has another id.
    /// </summary>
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
