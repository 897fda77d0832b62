using System.Text;
using Embermoor.Engine;
using Newtonsoft.Json;

namespace Embermoor.Resources.Bundles;

/// <summary>Downloaded manifests, one file for each version.</summary>
public sealed class AssetBundleManifestCache(BundlesConfig config)
{
    public static string GetFileNameFromVersion(int version) => $"BundlesManifest.{version}.json";

    public string GetLocalManifestPath(int version) =>
        Path.Combine(Folders.Data, config.LocalGameConfigsCacheDirPath, GetFileNameFromVersion(version));

    /// <summary>Null if there is none. An unreadable one is deleted, so that it can be fetched again.</summary>
    public async Task<BundlesManifest?> Load(int version)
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
}
