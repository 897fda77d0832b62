using Embermoor.Engine;

namespace Embermoor.Resources.Spawning;

/// <summary>Templates that are downloaded when they are needed.</summary>
public interface IAssetBundlesLoader
{
    bool IsDownloaded(string name);
    Task<Template?> LoadAsync(string name);
    Task PreloadAsync(string name);

    /// <summary>Closes the bundles.</summary>
    /// <param name="unloadAllLoadedObjects">Else what was taken from them lives on.</param>
    void Unload(bool unloadAllLoadedObjects);
}

/// <summary>Everything lies in the game's own content.</summary>
public sealed class NoAssetBundles : IAssetBundlesLoader
{
    public bool IsDownloaded(string name) => false;
    public Task<Template?> LoadAsync(string name) => Task.FromResult<Template?>(null);
    public Task PreloadAsync(string name) => Task.CompletedTask;
    public void Unload(bool unloadAllLoadedObjects) { }
}
