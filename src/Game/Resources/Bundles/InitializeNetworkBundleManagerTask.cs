using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Resources.Bundles;

/// <summary>Loads the list of downloadable bundles. If anything goes wrong, the game starts without downloads.</summary>
public sealed class InitializeNetworkBundleManagerTask(BundlesConfig config, int bundlesVersion) : GameTask<AbstractBundleResourceManager>
{
    public override async Task<AbstractBundleResourceManager> RunAsync()
    {
        var files = new AssetsBundlesLoader(config);
        // A missing bundle means that the server's bundles were replaced. The next start downloads the new manifest.
        files.BundleMissing += () => new AssetBundleManifestCache(config).Delete(bundlesVersion);
        try
        {
            // A server's folder that came with the game has the built-in manifest, and an update replaces both.
            var manifest = config.IsOnWeb ? await new AssetBundlesManifestLoader(config).Load(bundlesVersion) : null;
            return new BundleResourceManager(files, manifest ?? ReadBuiltInManifest());
        }
        catch (Exception error)
        {
            Debug.LogError($"The game starts without downloads: {error.Message}");
            return new BundleResourceManager(files, BundlesManifest.CreateEmpty());
        }
    }

    private BundlesManifest ReadBuiltInManifest()
    {
        var name = Path.GetFileNameWithoutExtension(AssetBundleManifestCache.GetFileNameFromVersion(bundlesVersion));
        return BundlesManifest.Read(Content.Load<string>(name) ?? throw new FileNotFoundException($"There is no {name}"));
    }
}

/// <summary>Wraps the bundle manager in an <see cref="AssetBundlesLoader"/>, which is what the game works with.</summary>
public sealed class InitializeConcreteBundlesLoaderTask(GameTask<AbstractBundleResourceManager> initializeBundleManager)
    : GameTask<AssetBundlesLoader>
{
    public override async Task<AssetBundlesLoader> RunAsync() => new(await initializeBundleManager.RunAsync());
}
