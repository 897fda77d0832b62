namespace Embermoor.Engine;

/// <summary>An open bundle: assets that are delivered separately from the program. They may refer to built-in assets.</summary>
/// <remarks>While it is open, its scenes can be loaded like all others.</remarks>
public sealed class Bundle
{
    private readonly ArchiveSource _source;
    private readonly AssetLibrary _library;

    private Bundle(ArchiveSource source)
    {
        _source = source;
        _library = new AssetLibrary(new AssetFiles(source), behind: Runtime.Current.Library);
        Runtime.Current.Bundles.Add(this);
    }

    public string Name => _source.Name;
    public bool HasScenes => _source.HasScenes;

    /// <summary>Null, and a line in the log, if the file is damaged or doesn't have the checksum expected of it.</summary>
    public static Bundle? Open(string path, uint? crc = null) => ArchiveSource.Open(path, crc) is { } source ? new Bundle(source) : null;

    /// <summary>Reads and checks the file in the background.</summary>
    public static async Task<Bundle?> OpenAsync(string path, uint? crc = null) =>
        await Background.Run(() => ArchiveSource.Open(path, crc)) is { } source ? new Bundle(source) : null;

    /// <summary>As <see cref="Content.Load{T}"/>, from this bundle only.</summary>
    public T? Load<T>(string name) where T : class => _library.Files.Named(name).Count == 0 ? null : (T?)_library.Load(typeof(T), name);

    /// <summary>As <see cref="Content.Names{T}"/>, of this bundle only.</summary>
    public IEnumerable<string> Names<T>() where T : class =>
        _library.Files.All.Where(file => typeof(T).IsAssignableFrom(file.KnownKind)).Select(file => file.Name);

    /// <param name="progress">From 0 to 1.</param>
    public async Task<T?> LoadAsync<T>(string name, IProgress<float>? progress = null) where T : class
    {
        progress?.Report(0);
        await Background.Run(() => _library.Files.Prepare(name));
        progress?.Report(0.5f);
        var loaded = Load<T>(name);
        progress?.Report(1);
        return loaded;
    }

    /// <summary>Loads under way go on.</summary>
    /// <param name="destroy">Also destroys everything that was loaded from it.</param>
    public void Close(bool destroy = false)
    {
        Runtime.Current.Bundles.Remove(this);
        if (destroy)
            _library.Destroy();
    }

    internal static SceneFile? FindScene(string name)
    {
        foreach (var bundle in Runtime.Current.Bundles)
        {
            if (bundle.Load<SceneFile>(name) is { } scene)
                return scene;
        }

        return null;
    }
}
