namespace Embermoor.Engine;

/// <summary>
/// The files of a folder that the list beside it names. Others may lie there: whoever unpacks a new version of the game over an old one keeps
/// what has been moved or dropped since, and two files of one name are a mistake.
/// </summary>
public sealed class FolderSource : IAssetSource
{
    private readonly string _root;
    private readonly HashSet<string> _paths;

    public FolderSource(string root)
    {
        _root = Path.GetFullPath(root);
        var start = Path.GetFileName(_root) + "/";
        Paths = File.ReadLines(_root + ".txt").Select(line => line[start.Length..]).Order(StringComparer.Ordinal).ToArray();
        _paths = [.. Paths];
    }

    public string Name => _root;
    public IEnumerable<string> Paths { get; }

    public byte[] Read(string path) =>
        _paths.Contains(path) ? File.ReadAllBytes(Path.Combine(_root, path)) : throw new FileNotFoundException($"{path} is not in {Name}.");
}
