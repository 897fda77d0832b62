namespace Embermoor.Resources.Bundles;

/// <summary>Loads the manifest, the list of the asset bundles on the content server. Each version is downloaded only once.</summary>
public sealed class AssetBundlesManifestLoader(BundlesConfig config)
{
    private const int WebRequestTimeout = 30;

    /// <summary>The manifest that an earlier start saved, or else the one on the server. Null if there is neither.</summary>
    public Task<BundlesManifest?> Load(int version) => new AssetBundleManifestCache(config).Load(version, WebRequestTimeout);
}
