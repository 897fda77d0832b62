using Embermoor.Engine;

namespace Embermoor.Resources.Bundles;

/// <summary>Knows which bundle contains an asset, and downloads and opens the bundle when the asset is needed.</summary>
public sealed class BundleResourceManager : AbstractBundleResourceManager
{
    private readonly AssetsBundlesLoader _files;
    private readonly BundlesManifest _manifest;
    private readonly HashSet<string> _downloaded;
    private readonly Dictionary<string, BundleAssetInfo> _bundles = [];
    private readonly Dictionary<string, BundleAssetInfo> _bundleOfResource = [];

    /// <exception cref="ArgumentException">The manifest has two things of one name.</exception>
    public BundleResourceManager(AssetsBundlesLoader loader, BundlesManifest manifest)
    {
        _files = loader;
        _manifest = manifest;
        _downloaded = [.. loader.GetDownloadedBundles(manifest)];
        foreach (var (key, info) in manifest.BundlesInfoDictionary)
        {
            var bundle = _bundles[key] = new BundleAssetInfo(key, info);
            foreach (var path in info.AssetsInfo)
                _bundleOfResource.Add(BundleInfo.NameOf(path), bundle);
        }
    }

    public IReadOnlyDictionary<string, BundleInfo> BundlesInConfig => _manifest.BundlesInfoDictionary;

    public override bool Exist(string name) => _bundleOfResource.ContainsKey(name);
    public override bool CanLoadSynchronously(string name) => GetBundleInfoForResource(name) is { } bundle
        && IsBundleDownloaded(bundle.BundleAssetName);
    public override BundleAssetInfo? GetBundleInfoForResource(string name) => _bundleOfResource.GetValueOrDefault(name);
    public BundleAssetInfo? GetBundleInfoByBundleName(string bundleName) => _bundles.GetValueOrDefault(bundleName);
    public bool IsBundleDownloaded(string bundleName) => _downloaded.Contains(bundleName);
    public bool IsBundleLoaded(string bundleName) => GetBundleInfoByBundleName(bundleName)?.Bundle != null;

    /// <summary>The name of the bundle that contains an asset. Empty if there is none.</summary>
    public string GetBundleNameByResName(string name) => GetBundleInfoForResource(name)?.BundleAssetName ?? "";

    /// <summary>The path at which the file of an asset's bundle lies once it is downloaded.</summary>
    public string GetBundlePathByResName(string name) => AssetsBundlesLoader.GetCachePath(BundleOf(name).BundleInfo);

    /// <summary>The paths of the assets in a bundle.</summary>
    public List<string> GetBundleResources(string bundleName) => [.. Named(bundleName).BundleInfo.AssetsInfo];

    public override T? Load<T>(string name) where T : class
    {
        if (!CanLoadSynchronously(name))
            return null;

        var bundle = _bundleOfResource[name];
        bundle.Bundle ??= _files.LoadBundleFromFile(bundle.BundleInfo);
        return bundle.Bundle?.Load<T>(name);
    }

    public override async Task<T?> LoadAsync<T>(string name, CancellationToken ct = default) where T : class =>
        Exist(name) ? await LoadResourceAsync<T>(name, ct) : null;

    /// <exception cref="KeyNotFoundException">No bundle holds it.</exception>
    public async Task<T?> LoadResourceAsync<T>(string name, CancellationToken ct = default) where T : class
    {
        var bundle = BundleOf(name);
        return await LoadBundleAsync(bundle, ct) is { } opened ? await LoadAssetFromBundle<T>(name, bundle, opened) : null;
    }

    /// <summary>Opens a bundle, after downloading it if necessary. Calls while that is in progress wait for the same task.</summary>
    public Task<Bundle?> LoadBundleAsync(BundleAssetInfo bundle, CancellationToken ct = default)
    {
        if (bundle.Bundle != null)
            return Task.FromResult<Bundle?>(bundle.Bundle);

        if (bundle.Opening is not { IsCompleted: false })
            bundle.Opening = DownloadAndOpenAsync(bundle, ct);

        return bundle.Opening;
    }

    public Task<Bundle?> GetOrLoadBundle(string bundleName, CancellationToken ct = default) => LoadBundleAsync(Named(bundleName), ct);

    public override Task<Bundle?> LoadBundleByResourceName(string name, CancellationToken ct = default) =>
        LoadBundleAsync(BundleOf(name), ct);

    public override Task PreLoad(string name, CancellationToken ct = default) =>
        Exist(name) ? LoadBundleByResourceName(name, ct) : Task.CompletedTask;

    /// <summary>Downloads a bundle. It is opened for a moment, since that shows whether the file is damaged.</summary>
    public override async Task DownloadBundle(BundleAssetInfo info, CancellationToken ct = default)
    {
        if (IsBundleDownloaded(info.BundleAssetName))
            return;

        await LoadBundleAsync(info, ct);
        Close(info, destroy: false);
    }

    public Task DownloadResourceBundle(string name, CancellationToken ct = default) => DownloadBundle(BundleOf(name), ct);

    public List<BundleAssetInfo> GetBundlesToDownloadOnStart() =>
        [.. _bundles.Values.Where(bundle => _manifest.IsLoadOnStart(bundle.BundleAssetName))];
    public Task DownloadBundlesOnStart() => new LoadBundlesListTask(this, GetBundlesToDownloadOnStart()).Load();

    public override void Unload(bool unloadAllLoadedObjects)
    {
        foreach (var bundle in _bundles.Values)
            Close(bundle, unloadAllLoadedObjects);
    }

    public void UnloadBundle(string bundleName)
    {
        if (GetBundleInfoByBundleName(bundleName) is { } bundle)
            Close(bundle, destroy: true);
    }

    private static void Close(BundleAssetInfo bundle, bool destroy)
    {
        bundle.Bundle?.Close(destroy);
        bundle.Bundle = null;
    }

    private static async Task<T?> LoadAssetFromBundle<T>(string name, BundleAssetInfo bundle, Bundle opened) where T : class
    {
        if (opened.HasScenes)
            throw new NotImplementedException("do not use this task for loading scenes! it does not need to be loaded from it");

        var loading = bundle.LoadingResourceInfo = new LoadingElement { InLoading = true };
        try
        {
            return await opened.LoadAsync<T>(name, loading);
        }
        finally
        {
            loading.InLoading = false;
        }
    }

    private BundleAssetInfo BundleOf(string name) =>
        GetBundleInfoForResource(name) ?? throw new KeyNotFoundException($"No bundle holds \"{name}\"");

    private BundleAssetInfo Named(string bundleName) =>
        GetBundleInfoByBundleName(bundleName) ?? throw new KeyNotFoundException($"There is no bundle \"{bundleName}\"");

    /// <summary>
    /// Returns null when it is cancelled instead of throwing, since callers who didn't cancel may be waiting for the same task.
    /// </summary>
    private async Task<Bundle?> DownloadAndOpenAsync(BundleAssetInfo bundle, CancellationToken ct)
    {
        try
        {
            bundle.Bundle = await _files.DownloadAndLoadAssetBundle(bundle, ct);
        }
        catch (OperationCanceledException) when (ct.IsCancellationRequested)
        {
            return null;
        }

        if (bundle.Bundle != null)
            _downloaded.Add(bundle.BundleAssetName);

        return bundle.Bundle;
    }
}
