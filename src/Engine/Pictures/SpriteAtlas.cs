namespace Embermoor.Engine;

/// <summary>Pictures that belong together, by name.</summary>
public sealed class SpriteAtlas(string name, IEnumerable<Picture> pictures)
{
    private readonly Dictionary<string, Picture> _pictures = pictures.ToDictionary(p => p.Name);

    public string Name { get; } = name;
    public IEnumerable<string> Names => _pictures.Keys;

    /// <summary>Null when there is no picture of that name.</summary>
    public Picture? GetSprite(string name) => _pictures.GetValueOrDefault(name);
}
