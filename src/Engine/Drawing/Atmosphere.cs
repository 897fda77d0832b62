namespace Embermoor.Engine;

/// <summary>Ambient light and fog. The one enabled last applies.</summary>
public sealed class Atmosphere : Component
{
    internal static readonly Atmosphere Default = new();

    /// <summary>Ambient light from above and from below.</summary>
    public Colour Sky { get; set; } = new(0.55f, 0.57f, 0.72f);
    public Colour Earth { get; set; } = new(0.3f, 0.26f, 0.38f);

    public Colour Mist { get; set; } = new(0.42f, 0.47f, 0.62f);

    /// <summary>The fog's start distance behind the view's focus, the further distance to its maximum, and its maximum density.</summary>
    public float MistFrom { get; set; } = 3;
    public float MistDepth { get; set; } = 16;
    public float MistMost { get; set; } = 0.75f;

    /// <summary>The background colour.</summary>
    public Colour Backdrop { get; set; } = new(0.28f, 0.31f, 0.42f);

    private protected override void EngineEnabled() => Runtime.Current.DrawSources.Atmospheres.Add(this);
    private protected override void EngineDisabled() => Runtime.Current.DrawSources.Atmospheres.Remove(this);
}
