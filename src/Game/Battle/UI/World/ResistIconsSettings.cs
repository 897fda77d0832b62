using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

[Content]
public sealed class ResistIconSetting
{
    /// <summary>The kind of damage that the icons stand for: "physical", or a status effect's id such as "fire".</summary>
    public string ResistName { get; set; } = "";
    public VectorImage? ResistSprite { get; set; }
    public VectorImage? WeaknessSprite { get; set; }
}

public sealed class ResistIconsSettings : Asset
{
    [Content] private List<ResistIconSetting> _resistIconSettings = [];

    public ResistIconSetting? GetSetting(string id) => _resistIconSettings.Find(setting => setting.ResistName == id);
}
