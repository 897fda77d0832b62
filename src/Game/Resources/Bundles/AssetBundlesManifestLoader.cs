using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Resources.Bundles;

/// <summary>Gets the manifest of a content server. Within one version it is asked for only once.</summary>
public sealed class AssetBundlesManifestLoader(BundlesConfig config)
{
    private const int WebRequestTimeout = 30;

    private readonly AssetBundleManifestCache _cache = new(config);

    /// <summary>Null when neither an earlier start nor the server gives one.</summary>
    public async Task<BundlesManifest?> Load(int version) => await _cache.Load(version) ?? await DownloadAssetAsync(version);

    private async Task<BundlesManifest?> DownloadAssetAsync(int version)
    {
        var url = $"{config.ManifestsCdnFullDir}/{AssetBundleManifestCache.GetFileNameFromVersion(version)}";
        if (await DownloadUtility.GetAssetAsync(url, WebRequestTimeout) is not { } text)
            return null;

        try
        {
            var manifest = BundlesManifest.Read(text);
            _cache.Save(text, version);
            return manifest;
        }
        catch (JsonException error)
        {
            Debug.LogError($"What came from {url} is no manifest: {error.Message}");
            return null;
        }
    }
}
