using Embermoor.Engine;

namespace Embermoor.Meta.Alchemy.Views;

public sealed class AlchemyStationIconsTable : Asset
{
    public List<AlchemyStationSpriteSetting> Settings { get; set; } = [];

    public AlchemyStationSpriteSetting? GetByType(AlchemyStationType type) => Settings.Find(setting => setting.StationType == type);
}

[Content]
public sealed class AlchemyStationSpriteSetting
{
    public AlchemyStationType StationType { get; set; }
    public VectorImage? StationSprite { get; set; }
    public VectorImage? IdleSprite { get; set; }

    /// <summary>The name of the interface kit's piece for the station's card.</summary>
    public string Piece { get; set; } = "";
}
