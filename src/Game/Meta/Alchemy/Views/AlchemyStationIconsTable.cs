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

    /// <summary>The background of the station's card: the name of a piece of the interface kit, such as "Ware.Common".</summary>
    public string Piece { get; set; } = "";
}
