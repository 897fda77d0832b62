using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Resources.Bundles;

/// <summary>Finds out what can be downloaded. Whatever goes wrong, the game starts with what it has.</summary>
public sealed class InitializeNetworkBundleManagerTask(BundlesConfig config, int bundlesVersion) : GameTask<AbstractBundleResourceManager>
{
    public override async Task<AbstractBundleResourceManager> RunAsync()
    {
        var files = new AssetsBundlesLoader(config);
        // The server's bundles have been replaced since the manifest was kept: the next start asks for the new one.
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

/// <summary>Puts the game's front before it.</summary>
public sealed class InitializeConcreteBundlesLoaderTask(GameTask<AbstractBundleResourceManager> initializeBundleManager)
    : GameTask<AssetBundlesLoader>
{
    public override async Task<AssetBundlesLoader> RunAsync() => new(await initializeBundleManager.RunAsync());
}
