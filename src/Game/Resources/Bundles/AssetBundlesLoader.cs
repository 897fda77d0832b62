using Embermoor.Engine;

namespace Embermoor.Resources.Bundles;

/// <summary>The game's way to everything that is downloaded. It never waits for a download that stands still.</summary>
public sealed class AssetBundlesLoader(AbstractBundleResourceManager bundles)
{
    private const double SecondsBetweenChecks = 1.5;
    private const float LeastProgress = 0.005f;
    private const int ChecksWithoutProgress = 11;

    /// <summary>Everything lies in the game's own content.</summary>
    public static AssetBundlesLoader CreateEmpty() =>
        new(new BundleResourceManager(new AssetsBundlesLoader(new BundlesConfig()), BundlesManifest.CreateEmpty()));

    /// <summary>The server has it.</summary>
    public bool Exist(string name) => bundles.Exist(name);

    /// <summary>It is on this device.</summary>
    public bool IsDownloaded(string name) => bundles.CanLoadSynchronously(name);

    public BundleAssetInfo? GetBundleInfoForResource(string resource) => bundles.GetBundleInfoForResource(resource);

    /// <summary>Null for what isn't on this device.</summary>
    public T? Load<T>(string name) where T : class => bundles.Load<T>(name);

    /// <summary>Null for what can't be had.</summary>
    public async Task<T?> LoadAsync<T>(string name) where T : class
    {
        using var patience = new CancellationTokenSource();
        var loading = bundles.LoadAsync<T>(name, patience.Token);
        await GiveUpWhenStalledAsync(name, loading, patience);
        return await loading;
    }

    /// <summary>Makes <see cref="IsDownloaded"/> true, if that is possible.</summary>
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
    /// <param name="unloadAllLoadedObjects">Else what was taken from them lives on.</param>
    public void Unload(bool unloadAllLoadedObjects) => bundles.Unload(unloadAllLoadedObjects);

    private async Task GiveUpWhenStalledAsync(string name, Task loading, CancellationTokenSource patience)
    {
        // Real time: the game stands still while a chapter is loaded.
        for (var (best, stalls) = (0f, 0); !loading.IsCompleted && stalls < ChecksWithoutProgress;)
        {
            var nextCheck = Clock.Real.Seconds + SecondsBetweenChecks;
            await Frame.Until(() => loading.IsCompleted || Clock.Real.Seconds >= nextCheck);

            // Against the best so far: a connection that always breaks half way gets nowhere.
            var progress = GetBundleInfoForResource(name)?.DownloadingBundleInfo?.Progress ?? 0;
            stalls = progress - best > LeastProgress ? 0 : stalls + 1;
            best = Math.Max(best, progress);
        }

        patience.Cancel();
    }
}
