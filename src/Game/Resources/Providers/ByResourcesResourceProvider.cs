using Embermoor.Engine;

namespace Embermoor.Resources.Providers;

/// <summary>Provides the game's own content under names that differ from those of the files.</summary>
/// <param name="mapping">From the name asked for to that of the file.</param>
public sealed class ByResourcesResourceProvider(IReadOnlyDictionary<string, string> mapping) : IResourceProvider
{
    /// <summary>Provides all of the game's content under the names of the files.</summary>
    public static ByResourcesResourceProvider CreateFromGennedResMap() =>
        new(Content.Names<object>().Distinct().ToDictionary(name => name));

    public T? Load<T>(string name) where T : class => Content.Load<T>(mapping[name]);
    public Task<T?> LoadAsync<T>(string name, CancellationToken ct = default) where T : class => Content.LoadAsync<T>(mapping[name]);
    public bool Exist(string name) => mapping.ContainsKey(name);
    public bool CanLoadSynchronously(string name) => Exist(name);
}
