using Embermoor.Engine;
using Embermoor.Resources.Providers;

namespace Embermoor.Resources.Bundles;

/// <summary>Authored things that lie in bundles.</summary>
public abstract class AbstractBundleResourceManager : IResourceProvider
{
    public abstract bool Exist(string name);
    public abstract bool CanLoadSynchronously(string name);

    /// <summary>Null for a bundle that isn't on this device.</summary>
    public abstract T? Load<T>(string name) where T : class;

    /// <summary>Downloads the bundle if need be. Null when there is no such thing or it can't be had.</summary>
    public abstract Task<T?> LoadAsync<T>(string name, CancellationToken ct = default) where T : class;

    public abstract Task PreLoad(string name, CancellationToken ct = default);
    public abstract BundleAssetInfo? GetBundleInfoForResource(string name);
    public abstract Task<Bundle?> LoadBundleByResourceName(string name, CancellationToken ct = default);
    public abstract Task DownloadBundle(BundleAssetInfo info, CancellationToken ct = default);

    /// <summary>Closes all bundles. Loads under way go on.</summary>
    /// <param name="unloadAllLoadedObjects">Else what was taken from them lives on.</param>
    public abstract void Unload(bool unloadAllLoadedObjects);
}
