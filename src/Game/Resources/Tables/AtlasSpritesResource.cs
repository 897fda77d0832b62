using Embermoor.Engine;

namespace Embermoor.Resources.Tables;

/// <summary>
/// Icons by id. <see cref="SpriteNamesData"/> gives an icon's name in the atlas, <see cref="SpriteContainer"/> an image that isn't in the
/// atlas.
/// </summary>
public sealed class AtlasSpritesResource : Asset
{
    private readonly Dictionary<string, string?> _spriteNameById = [];
    private readonly Dictionary<string, VectorImage?> _spriteBySpriteName = [];

    public SpriteAtlas? Atlas { get; set; }
    public List<IdToSpriteNameData> SpriteNamesData { get; set; } = [];
    public List<IdToSpriteContainer> SpriteContainer { get; set; } = [];

    public bool TryGetSpriteById(string? id, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out VectorImage? result)
    {
        result = null;
        if (string.IsNullOrEmpty(id))
            return false;

        if (!_spriteNameById.TryGetValue(id, out var name))
            _spriteNameById[id] = name = SpriteNamesData.Find(line => line.Id == id)?.SpriteName;

        result = string.IsNullOrEmpty(name) ? SpriteContainer.Find(line => line.Id == id)?.SpriteImage : FromAtlas(name);
        return result.Exists();
    }

    private VectorImage? FromAtlas(string name)
    {
        if (_spriteBySpriteName.TryGetValue(name, out var sprite) || Atlas == null)
            return sprite;

        sprite = Atlas.GetSprite(name);
        if (sprite == null)
            Debug.LogError($"MISSING SPRITE {name} IN ATLAS {Atlas.Name}");
        return _spriteBySpriteName[name] = sprite;
    }

    [Content]
    public sealed class IdToSpriteNameData
    {
        public string Id { get; set; } = "";
        public string SpriteName { get; set; } = "";
    }

    [Content]
    public sealed class IdToSpriteContainer
    {
        public string Id { get; set; } = "";
        public VectorImage? SpriteImage { get; set; }
    }
}
