using Embermoor.Engine;

namespace Embermoor.Services.Platform;

/// <summary>Makes room by deleting what can be fetched or made again: the folders in <see cref="Folders.Cache"/>, nothing else.</summary>
public static class CacheCleaner
{
    public static void ClearAllCacheFolders()
    {
        var cache = new DirectoryInfo(Folders.Cache);
        Debug.Log($"Clearing the cache in {cache.FullName}");
        // A link leads to a folder that the game didn't make, and that may hold anything.
        if (!cache.Exists || cache.LinkTarget != null)
            return;

        try
        {
            foreach (var folder in cache.GetDirectories())
                folder.Delete(recursive: true);
        }
        catch (Exception error) when (SafeFile.IsDiskFault(error))
        {
            Debug.LogError($"Failed to delete {cache.FullName}, {error.Message}");
        }
    }
}
