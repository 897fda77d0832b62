using Embermoor.Engine;

namespace Embermoor.Services.Platform;

/// <summary>Makes room by deleting what can be fetched or made again: the folders in <see cref="Folders.Cache"/>, nothing else.</summary>
public static class CacheCleaner
{
    public static void ClearAllCacheFolders()
    {
        Debug.Log($"Clearing the cache in {Folders.Cache}");
        if (!Folders.OwnsCache)
            return;

        try
        {
            foreach (var folder in Directory.GetDirectories(Folders.Cache))
                Directory.Delete(folder, recursive: true);
        }
        catch (Exception error) when (SafeFile.IsDiskFault(error))
        {
            Debug.LogError($"Failed to delete {Folders.Cache}, {error.Message}");
        }
    }
}
