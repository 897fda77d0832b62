using Embermoor.Engine;

namespace Embermoor.Resources.Bundles;

/// <summary>Knows which bundle holds what, and fetches and opens it when it is needed.</summary>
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

    public override bool Exist(string name) => _bundleOfResource.ContainsKey(name);
    public override bool CanLoadSynchronously(string name) => GetBundleInfoForResource(name) is { } bundle && IsBundleDownloaded(bundle.BundleAssetName);
    public override BundleAssetInfo? GetBundleInfoForResource(string name) => _bundleOfResource.GetValueOrDefault(name);
    public BundleAssetInfo? GetBundleInfoByBundleName(string bundleName) => _bundles.GetValueOrDefault(bundleName);
    public bool IsBundleDownloaded(string bundleName) => _downloaded.Contains(bundleName);

    public override T? Load<T>(string name) where T : class
    {
        if (!CanLoadSynchronously(name))
            return null;

        var bundle = _bundleOfResource[name];
        bundle.Bundle ??= _files.LoadBundleFromFile(bundle.BundleInfo);
        return bundle.Bundle?.Load<T>(name);
    }

    public override async Task<T?> LoadAsync<T>(string name, CancellationToken ct = default) where T : class
    {
        if (GetBundleInfoForResource(name) is not { } bundle || await OpenAsync(bundle, ct) is not { } opened)
            return null;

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

    public override Task PreLoad(string name, CancellationToken ct = default) =>
        GetBundleInfoForResource(name) is { } bundle ? OpenAsync(bundle, ct) : Task.CompletedTask;

    public override Task<Bundle?> LoadBundleByResourceName(string name, CancellationToken ct = default) =>
        GetBundleInfoForResource(name) is { } bundle ? OpenAsync(bundle, ct) : throw new KeyNotFoundException($"No bundle holds \"{name}\"");

    /// <summary>Opens it, too: that is how a damaged download is noticed.</summary>
    public override Task DownloadBundle(BundleAssetInfo info, CancellationToken ct = default) =>
        IsBundleDownloaded(info.BundleAssetName) ? Task.CompletedTask : OpenAsync(info, ct);

    public List<BundleAssetInfo> GetBundlesToDownloadOnStart() => [.. _bundles.Values.Where(bundle => _manifest.IsLoadOnStart(bundle.BundleAssetName))];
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

    private Task<Bundle?> OpenAsync(BundleAssetInfo bundle, CancellationToken ct)
    {
        if (bundle.Bundle != null)
            return Task.FromResult<Bundle?>(bundle.Bundle);

        if (bundle.Opening is not { IsCompleted: false })
            bundle.Opening = DownloadAndOpenAsync(bundle, ct);

        return bundle.Opening;
    }

    /// <summary>Cancelled, it ends without a bundle: others may be waiting who didn't cancel.</summary>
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
