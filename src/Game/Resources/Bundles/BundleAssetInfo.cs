using Embermoor.Engine;

namespace Embermoor.Resources.Bundles;

/// <summary>A bundle of the manifest, with its state while the game runs.</summary>
public sealed class BundleAssetInfo(string name, BundleInfo assetBundleInfo)
{
    public string BundleAssetName => name;
    public BundleInfo BundleInfo => assetBundleInfo;

    /// <summary>The open bundle. Null while it is closed.</summary>
    public Bundle? Bundle { get; set; }

    public LoadingElement? DownloadingBundleInfo { get; set; }
    public LoadingElement? LoadingResourceInfo { get; set; }

    /// <summary>The task that downloads and opens the bundle. Further callers wait for the same task.</summary>
    public Task<Bundle?>? Opening { get; set; }
}

/// <summary>The progress of a download or a load.</summary>
public sealed class LoadingElement : IProgress<float>
{
    /// <summary>The size of the download in bytes. Like the other numbers, -1 while it isn't known.</summary>
    public long BytesToLoad { get; set; } = -1;
    public long LoadedBytes { get; set; } = -1;

    /// <summary>The progress from 0 to 1. -1 while it isn't known.</summary>
    public float Progress { get; set; } = -1;
    public bool InLoading { get; set; }
    public string LoadingText { get; set; } = "";

    public string GetStatusText() => InLoading ? $"{LoadedBytes}b/{BytesToLoad}b" : "";
    public float GetNormalizedProgress() => !InLoading ? 0 : BytesToLoad == 0 ? 1 : (float)LoadedBytes / BytesToLoad;

    void IProgress<float>.Report(float value) => Progress = value;
}
