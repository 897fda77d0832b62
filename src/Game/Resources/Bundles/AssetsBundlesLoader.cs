using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Embermoor.Engine;
using HttpStatusCode = System.Net.HttpStatusCode;

namespace Embermoor.Resources.Bundles;

/// <summary>
/// Downloads asset bundles, keeps their files and opens them. A download with the wrong length or checksum is never opened.
/// </summary>
public sealed class AssetsBundlesLoader(BundlesConfig config)
{
    /// <summary>Folder of the bundles on the content server. All platforms use this one, since the server has no other.</summary>
    private const string Platform = "Android";
    private const string UnfinishedFiles = "*.part";
    private const int AttemptsAtDamagedFile = 3;
    private const double SecondsBetweenRequests = 1;

    /// <summary>
    /// Raised when the server doesn't have a file that the manifest names. Some servers answer "forbidden" instead of "not found".
    /// </summary>
    public event Action? BundleMissing;

    public static string CachedBundlesDir => Path.Combine(Folders.Data, "GameData", "Ab");

    /// <summary>
    /// The keys of all bundles whose file is on this device. Deletes the files of other versions and of interrupted downloads.
    /// </summary>
    public List<string> GetDownloadedBundles(BundlesManifest manifest)
    {
        foreach (var path in FindFiles(UnfinishedFiles))
            Delete(path);

        return [.. manifest.BundlesInfoDictionary.Where(bundle => ValidateAssetBundle(bundle.Value)).Select(bundle => bundle.Key)];
    }

    public static string GetCachePath(BundleInfo info)
    {
        var path = Path.GetFullPath(Path.Combine(CachedBundlesDir, $"{info.BundleName}_{info.Version}"));
        return Path.GetDirectoryName(path) == CachedBundlesDir
            ? path
            : throw new InvalidDataException($"\"{info.BundleName}\" can't name a file");
    }

    /// <summary>The downloaded versions of each bundle, by the bundle's name. Interrupted downloads don't count.</summary>
    /// <exception cref="InvalidDataException">The folder holds a file that is no bundle.</exception>
    public Dictionary<string, List<int>> GetAllCachedBundles() => FindFiles("*").Except(FindFiles(UnfinishedFiles))
        .Select(path => ParseFileName(path) ?? throw new InvalidDataException($"{Path.GetFileName(path)} has no version in its name"))
        .GroupBy(file => file.Name, file => file.Version)
        .ToDictionary(versions => versions.Key, versions => versions.ToList());

    public void RemoveAssetBundleFile(BundleInfo info) => Delete(GetCachePath(info));

    public bool ValidateAssetBundle(BundleInfo info)
    {
        var file = new FileInfo(GetCachePath(info));
        if (file.Exists && file.Length == info.Size)
            return true;

        foreach (var path in FindFiles($"{info.BundleName}_*").Where(path => ParseFileName(path)?.Name == info.BundleName))
            Delete(path);

        return false;
    }

    /// <summary>Downloads a bundle if necessary, and opens it. Null if the file is still damaged after several downloads.</summary>
    public async Task<Bundle?> DownloadAndLoadAssetBundle(BundleAssetInfo bundle, CancellationToken ct)
    {
        for (var attempt = 0; attempt < AttemptsAtDamagedFile; attempt++)
        {
            await DownloadBundleFileIfNotValid(bundle, ct);
            if (await LoadBundleFromFileAsync(bundle.BundleInfo) is { } opened)
                return opened;
        }

        Debug.LogError($"Bundle {bundle.BundleAssetName} came damaged {AttemptsAtDamagedFile} times. The game goes on without it.");
        return null;
    }

    /// <summary>Opens a bundle that was downloaded before. Returns null for a damaged file, and deletes it.</summary>
    public Bundle? LoadBundleFromFile(BundleInfo info)
    {
        if (!TryLoadBundleFromFile(info, out var opened))
            RemoveAssetBundleFile(info);

        return opened;
    }

    /// <summary>Opens a bundle that was downloaded before. Does not delete a damaged file.</summary>
    public bool TryLoadBundleFromFile(BundleInfo info, [NotNullWhen(true)] out Bundle? result) =>
        (result = Bundle.Open(GetCachePath(info), info.Crc)) != null;

    /// <inheritdoc cref="LoadBundleFromFile"/>
    public async Task<Bundle?> LoadBundleFromFileAsync(BundleInfo info)
    {
        var opened = await Bundle.OpenAsync(GetCachePath(info), info.Crc);
        if (opened == null)
            RemoveAssetBundleFile(info);

        return opened;
    }

    public async Task DownloadBundleFileIfNotValid(BundleAssetInfo bundle, CancellationToken ct)
    {
        if (ValidateAssetBundle(bundle.BundleInfo))
            bundle.DownloadingBundleInfo = new LoadingElement { BytesToLoad = bundle.BundleInfo.Size, Progress = 1 };
        else
            await DownloadBundleFile(bundle, ct);
    }

    /// <summary>Downloads a bundle's file. Tries again until the download succeeds or the caller cancels it.</summary>
    public async Task DownloadBundleFile(BundleAssetInfo bundle, CancellationToken ct)
    {
        var download = bundle.DownloadingBundleInfo = new LoadingElement { BytesToLoad = bundle.BundleInfo.Size, InLoading = true };
        try
        {
            await RequestUntilComplete(bundle.BundleInfo, download, ct);
        }
        finally
        {
            download.InLoading = false;
        }
    }

    private async Task RequestUntilComplete(BundleInfo info, LoadingElement download, CancellationToken ct)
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

    private static string[] FindFiles(string pattern) => Directory.Exists(CachedBundlesDir)
        ? Directory.GetFiles(CachedBundlesDir, pattern)
        : [];

    /// <summary>Splits a file name at its last underscore: "ui_icons_4" is version 4 of "ui_icons", not a version of "ui".</summary>
    private static (string Name, int Version)? ParseFileName(string path)
    {
        var file = Path.GetFileName(path);
        var split = file.LastIndexOf('_');
        return split >= 0 && int.TryParse(file.AsSpan(split + 1), NumberStyles.None, CultureInfo.InvariantCulture, out var version)
            ? (file[..split], version)
            : null;
    }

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
