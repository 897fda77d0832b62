namespace Embermoor.Engine;

/// <summary>A named set of images.</summary>
public sealed class SpriteAtlas(string name, IEnumerable<VectorImage> images)
{
    private readonly Dictionary<string, VectorImage> _images = images.ToDictionary(p => p.Name);

    public string Name { get; } = name;
    public IEnumerable<string> Names => _images.Keys;

    /// <summary>Null when there is no image of that name.</summary>
    public VectorImage? GetSprite(string name) => _images.GetValueOrDefault(name);
}
