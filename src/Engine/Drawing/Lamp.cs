namespace Embermoor.Engine;

/// <summary>A light that illuminates the ground and what stands on it. The cost is the same for any number of them.</summary>
public sealed class Lamp : Component
{
    public float Radius { get; set; } = 4.4f;
    public float Strength { get; set; } = 0.8f;
    public Colour Colour { get; set; } = new(1, 0.6f, 0.25f);

    /// <summary>How much it flickers, like a fire: 0 to 1.</summary>
    public float Flicker { get; set; }

    /// <summary>Multiplies the strength while the effect on its object fades.</summary>
    internal float Fade { get; set; } = 1;

    /// <summary>Half of its light, since the light map stores twice the range of a colour.</summary>
    internal Colour Shown
    {
        get
        {
            var t = Clock.Game.Seconds * 9 + Transform.Position.X * 3;
            var strength = Strength * Fade / 2 * (1 - Flicker * (0.5f + 0.3f * (float)Math.Sin(t) + 0.2f * (float)Math.Sin(t * 2.7)));
            return new Colour(Colour.R * strength, Colour.G * strength, Colour.B * strength);
        }
    }

    private protected override void EngineEnabled() => Runtime.Current.DrawSources.Lamps.Add(this);
    private protected override void EngineDisabled() => Runtime.Current.DrawSources.Lamps.Remove(this);
}
