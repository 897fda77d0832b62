using System.Globalization;
using Embermoor.Engine;
using HttpStatusCode = System.Net.HttpStatusCode;

namespace Embermoor.Resources.Bundles;

/// <summary>Fetches bundle files and keeps them. Only one with the right length and checksum is ever opened.</summary>
public sealed class AssetsBundlesLoader(BundlesConfig config)
{
    /// <summary>The content server has no folder for other platforms.</summary>
    private const string Platform = "Android";
    private const int AttemptsAtDamagedFile = 3;
    private const double SecondsBetweenRequests = 1;

    /// <summary>The server doesn't have a file that the manifest names. Some static servers say "forbidden" for that.</summary>
    public event Action? BundleMissing;

    public static string CachedBundlesDir => Path.Combine(Folders.Data, "GameData", "Ab");

    /// <summary>The keys of all bundles whose file is here. What other versions and broken downloads left behind is deleted.</summary>
    public List<string> GetDownloadedBundles(BundlesManifest manifest)
    {
        foreach (var path in FindFiles("*.part"))
            Delete(path);

        return [.. manifest.BundlesInfoDictionary.Where(bundle => ValidateAssetBundle(bundle.Value)).Select(bundle => bundle.Key)];
    }

    public bool ValidateAssetBundle(BundleInfo info)
    {
        var file = new FileInfo(GetCachePath(info));
        if (file.Exists && file.Length == info.Size)
            return true;

        foreach (var path in FindFiles($"{info.BundleName}_*").Where(path => IsVersionOf(info.BundleName, path)))
            Delete(path);

        return false;
    }

    /// <summary>Null when the file stays damaged or the download is cancelled.</summary>
    public async Task<Bundle?> DownloadAndLoadAssetBundle(BundleAssetInfo bundle, CancellationToken ct)
    {
        var path = GetCachePath(bundle.BundleInfo);
        for (var attempt = 0; attempt < AttemptsAtDamagedFile; attempt++)
        {
            await DownloadBundleFileIfNotValid(bundle, ct);
            if (await Bundle.OpenAsync(path, bundle.BundleInfo.Crc) is { } opened)
                return opened;

            Delete(path);
        }

        Debug.LogError($"Bundle {bundle.BundleAssetName} came damaged {AttemptsAtDamagedFile} times. The game goes on without it.");
        return null;
    }

    /// <summary>Opens what is here already. A damaged file is deleted.</summary>
    public Bundle? LoadBundleFromFile(BundleInfo info)
    {
        var path = GetCachePath(info);
        if (Bundle.Open(path, info.Crc) is { } opened)
            return opened;

        Delete(path);
        return null;
    }

    private async Task DownloadBundleFileIfNotValid(BundleAssetInfo bundle, CancellationToken ct)
    {
        var info = bundle.BundleInfo;
        var isHere = ValidateAssetBundle(info);
        var download = new LoadingElement { BytesToLoad = info.Size, Progress = isHere ? 1 : -1, InLoading = !isHere };
        bundle.DownloadingBundleInfo = download;
        try
        {
            if (!isHere)
                await DownloadBundleFile(info, download, ct);
        }
        finally
        {
            download.InLoading = false;
        }
    }

    /// <summary>Asks again and again. Whoever has enough of it cancels.</summary>
    private async Task DownloadBundleFile(BundleInfo info, LoadingElement download, CancellationToken ct)
    {
        var url = $"{config.BundlesCdnUrlFull}/{Platform}/{info.BundleName}.{info.Version}.bundle";
        while (true)
        {
            using var request = WebRequest.GetFile(url, GetCachePath(info), maxBytes: info.Size);
            await Frame.Until(() =>
            {
                download.LoadedBytes = request.ReceivedBytes;
                download.Progress = (float)download.LoadedBytes / info.Size;
                return request.IsDone;
            }, ct);
            if (request.Result == WebResult.Success)
                return;

            Debug.Log($"Bundle {info.BundleName} can't be fetched yet: {request.Error} ({url})");
            if (request.ResponseCode is (int)HttpStatusCode.NotFound or (int)HttpStatusCode.Forbidden)
                BundleMissing?.Invoke();

            await Frame.Delay(SecondsBetweenRequests, Clock.Real, ct);
        }
    }

    private static string GetCachePath(BundleInfo info)
    {
        var path = Path.GetFullPath(Path.Combine(CachedBundlesDir, $"{info.BundleName}_{info.Version}"));
        return Path.GetDirectoryName(path) == CachedBundlesDir ? path : throw new InvalidDataException($"\"{info.BundleName}\" can't name a file");
    }

    private static string[] FindFiles(string pattern) => Directory.Exists(CachedBundlesDir) ? Directory.GetFiles(CachedBundlesDir, pattern) : [];

    /// <summary>"ui_icons_4" is no version of "ui".</summary>
    private static bool IsVersionOf(string bundle, string path) =>
        int.TryParse(Path.GetFileName(path).AsSpan(bundle.Length + 1), NumberStyles.None, CultureInfo.InvariantCulture, out _);

    private static void Delete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception error) when (SafeFile.IsDiskFault(error))
        {
            Debug.LogWarning($"{Path.GetFileName(path)} can't be deleted: {error.Message}");
        }
    }
}
