using Embermoor.Engine;

namespace Embermoor.Services.Monetisation.Adverts.Provider;

/// <summary>Deletes what an advert service left behind in the last session. It reaches one folder, which holds nothing else.</summary>
public static class AdNetworkCacheCleaner
{
    /// <summary>The only place where an <see cref="IAdService"/> may keep files.</summary>
    public static string Folder => Path.Combine(Folders.Cache, "Adverts");

    public static void ClearAdNetworksCaches()
    {
        try
        {
            // A link is deleted as such, and its target is left alone.
            if (Folders.OwnsCache && Directory.Exists(Folder))
                Directory.Delete(Folder, recursive: true);
        }
        catch (Exception error) when (SafeFile.IsDiskFault(error))
        {
            Debug.LogWarning($"The advert cache can't be cleared: {error.Message}");
        }
    }
}
