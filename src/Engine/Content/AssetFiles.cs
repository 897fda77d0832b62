using System.Xml.Linq;

namespace Embermoor.Engine;

/// <summary>The files of a source, by name.</summary>
internal sealed class AssetFiles
{
    private static readonly List<AssetFile> None = [];

    private readonly Dictionary<string, List<AssetFile>> _byName = [];
    private readonly Dictionary<string, List<AssetFile>> _images = [];

    public AssetFiles(IAssetSource source)
    {
        foreach (var path in source.Paths)
        {
            var file = new AssetFile(source, path);
            All.Add(file);
            Group(_byName, file.Name).Add(file);
            if (path.EndsWith(".svg", StringComparison.Ordinal) && Path.GetFileName(Path.GetDirectoryName(path)) is { Length: > 0 } folder)
                Group(_images, folder).Add(file);
        }
    }

    public List<AssetFile> All { get; } = [];

    public List<AssetFile> Named(string name) => _byName.GetValueOrDefault(name, None);

    /// <summary>The images in a folder.</summary>
    public List<AssetFile> ImagesIn(string folder) => _images.GetValueOrDefault(folder, None);

    /// <summary>Reads a file and all that it refers to. On any thread.</summary>
    public void Prepare(string name) => Prepare(name, []);

    private void Prepare(string name, HashSet<string> seen)
    {
        if (!seen.Add(name))
            return;

        foreach (var file in Named(name))
        {
            if (file.Path.EndsWith(".xml", StringComparison.Ordinal))
            {
                foreach (var attribute in file.Root.DescendantsAndSelf().Attributes())
                {
                    if (attribute.Value.StartsWith('@'))
                    {
                        foreach (var other in attribute.Value.Split(','))
                            Prepare(other.Trim().TrimStart('@'), seen);
                    }
                }
            }
        }
    }

    private static List<AssetFile> Group(Dictionary<string, List<AssetFile>> groups, string name)
    {
        if (!groups.TryGetValue(name, out var group))
            groups[name] = group = [];
        return group;
    }
}
