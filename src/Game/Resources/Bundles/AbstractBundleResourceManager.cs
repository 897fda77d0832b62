using Embermoor.Engine;
using Embermoor.Resources.Providers;

namespace Embermoor.Resources.Bundles;

/// <summary>Loads assets from downloadable bundles.</summary>
public abstract class AbstractBundleResourceManager : IResourceProvider
{
    public abstract bool Exist(string name);
    public abstract bool CanLoadSynchronously(string name);

    /// <summary>Loads an asset. Null if the asset's bundle isn't on this device.</summary>
    public abstract T? Load<T>(string name) where T : class;

    /// <summary>
    /// Loads an asset, after downloading its bundle if necessary. Null if no bundle has the asset or the bundle can't be downloaded.
    /// </summary>
    public abstract Task<T?> LoadAsync<T>(string name, CancellationToken ct = default) where T : class;

    public abstract Task PreLoad(string name, CancellationToken ct = default);
    public abstract BundleAssetInfo? GetBundleInfoForResource(string name);
    public abstract Task<Bundle?> LoadBundleByResourceName(string name, CancellationToken ct = default);
    public abstract Task DownloadBundle(BundleAssetInfo info, CancellationToken ct = default);

    /// <summary>Closes all bundles. Loads under way go on.</summary>
    /// <param name="unloadAllLoadedObjects">Also destroys the assets that were loaded from the bundles. Otherwise they stay usable.</param>
    public abstract void Unload(bool unloadAllLoadedObjects);
}
