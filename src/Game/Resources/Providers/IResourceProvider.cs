namespace Embermoor.Resources.Providers;

/// <summary>Gives authored things by name, wherever they come from.</summary>
public interface IResourceProvider
{
    T? Load<T>(string name) where T : class;
    Task<T?> LoadAsync<T>(string name, CancellationToken ct = default) where T : class;
    bool Exist(string name);

    /// <summary><see cref="Load{T}"/> would find it now.</summary>
    bool CanLoadSynchronously(string name);

    /// <summary>Makes later loads quick.</summary>
    Task PreLoad(string name, CancellationToken ct = default) => Task.CompletedTask;
}
