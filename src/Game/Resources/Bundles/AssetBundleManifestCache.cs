using System.Text;
using Embermoor.Core.Balance;
using Embermoor.Engine;
using Newtonsoft.Json;

namespace Embermoor.Resources.Bundles;

/// <summary>Downloads and keeps the manifest, the list of the asset bundles on the content server. Each version has its own file.</summary>
public sealed class AssetBundleManifestCache(BundlesConfig config)
{
    public static string GetFileNameFromVersion(int version) => $"BundlesManifest.{version}.json";

    public string GetLocalManifestPath(int version) =>
        Path.Combine(Folders.Data, config.LocalGameConfigsCacheDirPath, GetFileNameFromVersion(version));

    public string GetBundleManifestNetworkLoadPath(int version) => $"{config.ManifestsCdnFullDir}/{GetFileNameFromVersion(version)}";

    /// <summary>The manifest that an earlier start saved, or else the one on the server. Null if there is neither.</summary>
    /// <param name="timeout">In seconds.</param>
    public async Task<BundlesManifest?> Load(int version, int timeout) => await LoadKept(version) ?? await LoadFromWeb(version, timeout);

    /// <summary>Downloads the manifest, and saves it for the next start if it is valid.</summary>
    public async Task<BundlesManifest?> LoadFromWeb(int version, int timeout)
    {
        var url = GetBundleManifestNetworkLoadPath(version);
        if (await DownloadUtility.GetAssetAsync(url, timeout) is not { } text)
            return null;

        try
        {
            var manifest = BundlesManifest.Read(text);
            Save(text, version);
            return manifest;
        }
        catch (JsonException error)
        {
            Debug.LogError($"What came from {url} is no manifest: {error.Message}");
            return null;
        }
    }

    public void Save(string data, int version) => SafeFile.TryWrite(GetLocalManifestPath(version), Encoding.UTF8.GetBytes(data));

    public void Delete(int version)
    {
        try
        {
            SafeFile.Delete(GetLocalManifestPath(version));
        }
        catch (Exception error) when (SafeFile.IsDiskFault(error))
        {
            Debug.Log($"The kept manifest can't be deleted: {error.Message}");
        }
    }

    /// <summary>
    /// Reads the manifest that an earlier start saved. An unreadable file is deleted, so that the manifest is downloaded again.
    /// </summary>
    private async Task<BundlesManifest?> LoadKept(int version)
    {
        var path = GetLocalManifestPath(version);
        try
        {
            return await SafeFile.ReadAsync(path) is { } bytes ? BundlesManifest.Read(Encoding.UTF8.GetString(bytes)) : null;
        }
        catch (Exception error) when (error is JsonException || SafeFile.IsDiskFault(error))
        {
            Debug.LogWarning($"The manifest kept from an earlier start can't be read and is deleted: {error.Message}");
            Delete(version);
            return null;
        }
    }
}
