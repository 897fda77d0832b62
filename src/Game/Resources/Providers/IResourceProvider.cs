namespace Embermoor.Resources.Providers;

/// <summary>Loads assets by name, wherever they are stored.</summary>
public interface IResourceProvider
{
    T? Load<T>(string name) where T : class;
    Task<T?> LoadAsync<T>(string name, CancellationToken ct = default) where T : class;
    bool Exist(string name);

    /// <summary>Whether <see cref="Load{T}"/> can return the asset now, without a download.</summary>
    bool CanLoadSynchronously(string name);

    /// <summary>Prepares an asset, so that loading it later is quick.</summary>
    Task PreLoad(string name, CancellationToken ct = default) => Task.CompletedTask;
}
