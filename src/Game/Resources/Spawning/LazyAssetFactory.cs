using System.Numerics;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Tables;

namespace Embermoor.Resources.Spawning;

/// <summary>
/// Copies enemies by their id. A template is looked for when it is first asked for: in the game's content, among the downloaded
/// ones, and at last among those that stand in.
/// </summary>
public sealed class LazyAssetFactory(IAssetBundlesLoader bundles) : IIdentifiableComponentSpawnFactory<AssetItem>
{
    private const string SpawnsConfigTemplate = "FallbackSpawns";

    private readonly FallbackSpawnsConfig? _fallbackSpawnsConfig = Content.Load<FallbackSpawnsConfig>(SpawnsConfigTemplate);
    private readonly Dictionary<string, AssetItem> _cache = [];
    private readonly SemaphoreSlim _gate = new(1);

    /// <summary>Only from the game's content.</summary>
    public AssetItem Spawn(string id)
    {
        if (!_cache.TryGetValue(id, out var template))
            _cache[id] = template = On(Content.Load<Template>(id)) ?? throw new KeyNotFoundException($"Can't load asset with name: {id}");

        return template.Spawn();
    }

    public AssetItem Spawn(string id, SpawnPoint point)
    {
        var item = Spawn(id);
        if (point.Parent != null)
            item.Object.SetParent(point.Parent);

        item.Transform.Place(point.Position, Quaternion.Identity);
        return item;
    }

    public async Task<AssetItem?> SpawnAsync(string id)
    {
        if (_cache.TryGetValue(id, out var known))
            return known.Spawn();

        await _gate.WaitAsync();
        try
        {
            if (On(await Content.LoadAsync<Template>(id)) is { } own)
                return (_cache[id] = own).Spawn();

            Debug.LogWarning($"Failed to load asset with name: {id}");
            return await SpawnFromElsewhereAsync(id);
        }
        finally
        {
            _gate.Release();
        }
    }

    public void ClearCache() => _cache.Clear();

    private async Task<AssetItem> SpawnFromElsewhereAsync(string id)
    {
        var template = (bundles.IsDownloaded(id) ? await LoadFromBundleAsync(id) : null) ?? On(_fallbackSpawnsConfig?.GetFallbackPrefabById(id));
        if (template == null)
            throw new KeyNotFoundException($"Can't load AssetBundle with name: {id}");

        var item = template.Spawn();
        item.SetFallbackId(id);
        bundles.Unload(false);
        return item;
    }

    private async Task<AssetItem?> LoadFromBundleAsync(string id)
    {
        try
        {
            return On(await bundles.LoadAsync(id)) is { } found ? _cache[id] = found : null;
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            return null;
        }
    }

    private static AssetItem? On(Template? template) => template?.Root.Get<AssetItem>();
}
