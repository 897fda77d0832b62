namespace Embermoor.Engine;

/// <summary>The light that comes from everywhere, and the mist. The one that was switched on last holds.</summary>
public sealed class Atmosphere : Component
{
    internal static readonly Atmosphere Default = new();

    /// <summary>Light from above and from below.</summary>
    public Colour Sky { get; set; } = new(0.55f, 0.57f, 0.72f);
    public Colour Earth { get; set; } = new(0.3f, 0.26f, 0.38f);

    public Colour Mist { get; set; } = new(0.42f, 0.47f, 0.62f);

    /// <summary>How far behind the middle of the view the mist begins, after how much further it is thickest, and how thick it is then.</summary>
    public float MistFrom { get; set; } = 3;
    public float MistDepth { get; set; } = 16;
    public float MistMost { get; set; } = 0.75f;

    /// <summary>Where nothing is.</summary>
    public Colour Backdrop { get; set; } = new(0.28f, 0.31f, 0.42f);

    private protected override void EngineEnabled() => Runtime.Current.DrawSources.Atmospheres.Add(this);
    private protected override void EngineDisabled() => Runtime.Current.DrawSources.Atmospheres.Remove(this);
}
