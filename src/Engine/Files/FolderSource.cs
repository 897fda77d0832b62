namespace Embermoor.Engine;

/// <summary>The files below a folder, as they were when it was opened.</summary>
public sealed class FolderSource : IAssetSource
{
    private readonly string _root;
    private readonly HashSet<string> _paths;

    public FolderSource(string root)
    {
        _root = Path.GetFullPath(root);
        Paths = Directory.EnumerateFiles(_root, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(_root, file).Replace('\\', '/'))
            .Order(StringComparer.Ordinal)
            .ToArray();
        _paths = [.. Paths];
    }

    public string Name => _root;
    public IEnumerable<string> Paths { get; }

    public byte[] Read(string path) =>
        _paths.Contains(path) ? File.ReadAllBytes(Path.Combine(_root, path)) : throw new FileNotFoundException($"{path} is not in {Name}.");
}
