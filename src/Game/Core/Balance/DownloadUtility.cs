using System.Text;
using Embermoor.Core.Loading;
using Embermoor.Engine;

namespace Embermoor.Core.Balance;

/// <summary>
/// Downloads texts, such as the definitions of an A/B test group, and keeps them on the device. If that fails, the result is null and the
/// log says why.
/// </summary>
public static class DownloadUtility
{
    private const double SecondsBetweenChecks = 2;
    private const float LeastProgress = 0.001f;
    private const int ChecksWithoutProgress = 11;

    /// <summary>
    /// Folder of the downloaded files. Not below <see cref="Folders.Cache"/>: a player who loses these files while offline would lose his
    /// A/B test group.
    /// </summary>
    public static string CacheFolder => Path.Combine(Folders.Data, ConstDefaults.Saves.DownloadsCacheFolder);

    public static async Task<string?> GetCachedAssetAsync(string fileName, string url, int timeout)
    {
        var path = Path.Combine(CacheFolder, fileName);
        if (await SafeFile.ReadAsync(path) is { } cached)
            return Encoding.UTF8.GetString(cached);

        var text = await GetAssetAsync(url, timeout);
        if (text != null)
            SafeFile.TryWrite(path, Encoding.UTF8.GetBytes(text));

        return text;
    }

    /// <param name="timeout">In seconds, for the whole download.</param>
    public static async Task<string?> GetAssetAsync(string url, int timeout)
    {
        using var request = WebRequest.Get(url, timeout);
        await WaitWhileItMoves(request);
        if (request.Result != WebResult.Success)
        {
            Debug.LogError($"Failed to get asset from url: {url}, error: {request.Error}, result: {request.Result}");
            return null;
        }

        try
        {
            return CompressionUtility.IsCompressedFile(url) ? CompressionUtility.Decompress(request.Bytes) : request.Text;
        }
        catch (InvalidDataException error)
        {
            Debug.LogError($"What came from {url} can't be unpacked: {error.Message}");
            return null;
        }
    }

    public static void ClearCache()
    {
        if (Directory.Exists(CacheFolder))
            Directory.Delete(CacheFolder, recursive: true);
    }

    private static async Task WaitWhileItMoves(WebRequest request)
    {
        var (progress, received, stalls) = (request.Progress, request.ReceivedBytes, 0);
        while (!request.IsDone && stalls < ChecksWithoutProgress)
        {
            var nextCheck = Clock.Real.Seconds + SecondsBetweenChecks;
            await Frame.Until(() => request.IsDone || Clock.Real.Seconds >= nextCheck);

            // Without a content length in the response, Progress stays 0 and only the received bytes show whether the download moves.
            var hasMoved = request.Progress > 0 ? request.Progress - progress > LeastProgress : request.ReceivedBytes > received;
            if (hasMoved)
                (progress, received, stalls) = (request.Progress, request.ReceivedBytes, 0);
            else
                stalls++;
        }

        if (!request.IsDone)
            request.Abort();
    }
}
