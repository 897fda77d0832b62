using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

public enum HealthBarType { Standard, Heroic, Boss }

/// <summary>How the bar of one type looks.</summary>
[Content]
public sealed class EnemyHealthBarViewSetting
{
    public HealthBarType Type { get; set; }

    /// <summary>Name of the UI kit's piece that fills the bar, such as <c>Bar.Enemy</c>.</summary>
    public string Piece { get; set; } = "";
    public float Scale { get; set; } = 1;
}
