using Embermoor.Engine;

namespace Embermoor.Resources.Bundles;

/// <summary>Loads all downloadable content for the game. Gives up on a download that makes no progress for a while.</summary>
public sealed class AssetBundlesLoader(AbstractBundleResourceManager bundles)
{
    private const double SecondsBetweenChecks = 1.5;
    private const float LeastProgress = 0.005f;
    private const int ChecksWithoutProgress = 11;

    /// <summary>Creates a loader without downloadable content, for a game that only has its own.</summary>
    public static AssetBundlesLoader CreateEmpty() =>
        new(new BundleResourceManager(new AssetsBundlesLoader(new BundlesConfig()), BundlesManifest.CreateEmpty()));

    /// <summary>Whether one of the server's bundles has this asset.</summary>
    public bool Exist(string name) => bundles.Exist(name);

    /// <summary>Whether the asset's bundle is on this device.</summary>
    public bool IsDownloaded(string name) => bundles.CanLoadSynchronously(name);

    public BundleAssetInfo? GetBundleInfoForResource(string resource) => bundles.GetBundleInfoForResource(resource);

    /// <summary>Loads an asset. Null if the asset's bundle isn't on this device.</summary>
    public T? Load<T>(string name) where T : class => bundles.Load<T>(name);

    /// <summary>Loads an asset, after downloading its bundle if necessary. Null if that fails.</summary>
    public async Task<T?> LoadAsync<T>(string name) where T : class
    {
        using var patience = new CancellationTokenSource();
        var loading = bundles.LoadAsync<T>(name, patience.Token);
        await GiveUpWhenStalledAsync(name, loading, patience);
        return await loading;
    }

    /// <summary>Downloads the asset's bundle, unless it is on this device already.</summary>
    public async Task PreloadAsync(string name)
    {
        if (!Exist(name) || IsDownloaded(name))
            return;

        using var patience = new CancellationTokenSource();
        var loading = bundles.PreLoad(name, patience.Token);
        await GiveUpWhenStalledAsync(name, loading, patience);
        await loading;
        var bundle = GetBundleInfoForResource(name)!.BundleAssetName;
        if (IsDownloaded(name))
            Debug.Log($"Preloaded bundle: {bundle}");
        else
            Debug.Log($"Bundle {bundle} can't be had now");

        Unload(false);
    }

    /// <summary>Closes the bundles.</summary>
    /// <param name="unloadAllLoadedObjects">Also destroys the assets that were loaded from the bundles. Otherwise they stay usable.</param>
    public void Unload(bool unloadAllLoadedObjects) => bundles.Unload(unloadAllLoadedObjects);

    private async Task GiveUpWhenStalledAsync(string name, Task loading, CancellationTokenSource patience)
    {
        // Real time: the game stands still while a chapter is loaded.
        for (var (best, stalls) = (0f, 0); !loading.IsCompleted && stalls < ChecksWithoutProgress;)
        {
            var nextCheck = Clock.Real.Seconds + SecondsBetweenChecks;
            await Frame.Until(() => loading.IsCompleted || Clock.Real.Seconds >= nextCheck);

            // Compared with the best progress so far, since a connection that always breaks half way gets nowhere.
            var progress = GetBundleInfoForResource(name)?.DownloadingBundleInfo?.Progress ?? 0;
            stalls = progress - best > LeastProgress ? 0 : stalls + 1;
            best = Math.Max(best, progress);
        }

        patience.Cancel();
    }
}
