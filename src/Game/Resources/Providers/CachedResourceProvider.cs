using Embermoor.Engine;

namespace Embermoor.Resources.Providers;

/// <summary>Keeps the assets of another provider, so that each is loaded only once.</summary>
public sealed class CachedResourceProvider(IResourceProvider baseProvider) : IResourceProvider, IDisposable
{
    private readonly Dictionary<string, object?> _cache = [];

    public T? Load<T>(string name) where T : class
    {
        if (!_cache.TryGetValue(name, out var known))
            _cache[name] = known = baseProvider.Load<T>(name);

        return known as T;
    }

    public async Task<T?> LoadAsync<T>(string name, CancellationToken ct = default) where T : class
    {
        if (!_cache.TryGetValue(name, out var known))
            _cache[name] = known = await baseProvider.LoadAsync<T>(name, ct);

        return known as T;
    }

    public bool Exist(string name) => baseProvider.Exist(name);
    public bool CanLoadSynchronously(string name) => baseProvider.CanLoadSynchronously(name);

    public void Dispose()
    {
        _cache.Clear();
        Content.ReleaseUnused();
    }
}
