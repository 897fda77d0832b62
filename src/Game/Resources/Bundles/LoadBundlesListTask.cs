namespace Embermoor.Resources.Bundles;

/// <summary>Downloads several bundles, one after the other, and reports the progress.</summary>
public sealed class LoadBundlesListTask(AbstractBundleResourceManager manager, IReadOnlyList<BundleAssetInfo> bundlesToLoad)
{
    private readonly long _bytesToLoad = bundlesToLoad.Sum(bundle => bundle.BundleInfo.Size);
    private BundleAssetInfo? _current;
    private long _loadedBytes;

    public async Task Load(CancellationToken ct = default)
    {
        foreach (var bundle in bundlesToLoad)
        {
            _current = bundle;
            await manager.DownloadBundle(bundle, ct);
            _current = null;
            _loadedBytes += bundle.BundleInfo.Size;
        }
    }

    public long GetLoadedBytes() =>
        _loadedBytes + (_current?.DownloadingBundleInfo is { InLoading: true, LoadedBytes: > 0 and var bytes } ? bytes : 0);
    public float GetNormalizedProgress() => _bytesToLoad == 0 ? 1 : (float)GetLoadedBytes() / _bytesToLoad;
    public string GetStatusMessage() => GetLoadingMessage(GetLoadedBytes(), _bytesToLoad);

    /// <summary>A text such as "12kB/35kB". The loaded amount is rounded down, the total is rounded up.</summary>
    public static string GetLoadingMessage(long loadedBytes, long bytesToLoad) => $"{loadedBytes / 1000}kB/{(bytesToLoad + 999) / 1000}kB";
}
