namespace Embermoor.Engine;

/// <summary>Pictures that belong together, by name.</summary>
public sealed class SpriteAtlas(string name, IEnumerable<VectorImage> pictures)
{
    private readonly Dictionary<string, VectorImage> _pictures = pictures.ToDictionary(p => p.Name);

    public string Name { get; } = name;
    public IEnumerable<string> Names => _pictures.Keys;

    /// <summary>Null when there is no picture of that name.</summary>
    public VectorImage? GetSprite(string name) => _pictures.GetValueOrDefault(name);
}
