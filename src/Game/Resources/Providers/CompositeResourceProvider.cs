namespace Embermoor.Resources.Providers;

/// <summary>Combines several providers. An asset comes from the first one that has it.</summary>
public sealed class CompositeResourceProvider(IReadOnlyList<IResourceProvider> resourcesProviders) : IResourceProvider
{
    public bool Exist(string name) => resourcesProviders.Any(provider => provider.Exist(name));
    public bool CanLoadSynchronously(string name) => resourcesProviders.Any(provider => provider.CanLoadSynchronously(name));

    /// <exception cref="ResourceSystemException">No provider has the asset, or none can load it without waiting.</exception>
    public T? Load<T>(string name) where T : class
    {
        var ready = resourcesProviders.FirstOrDefault(provider => provider.Exist(name) && provider.CanLoadSynchronously(name));
        return ready != null ? ready.Load<T>(name)
            : throw new ResourceSystemException(Exist(name) ? $"\"{name}\" can't be loaded without waiting" : $"There is no \"{name}\"");
    }

    /// <exception cref="ResourceSystemException">No provider has the asset.</exception>
    public async Task<T?> LoadAsync<T>(string name, CancellationToken ct = default) where T : class
    {
        var knowing = resourcesProviders.FirstOrDefault(provider => provider.Exist(name))
            ?? throw new ResourceSystemException($"There is no \"{name}\"");
        return await knowing.LoadAsync<T>(name, ct);
    }
}

public sealed class ResourceSystemException(string message) : Exception(message);
