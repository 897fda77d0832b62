namespace Embermoor.Engine;

/// <summary>Throws a pool of light on the ground and on what stands in it. Any number of them costs the same.</summary>
public sealed class Lamp : Component
{
    public float Radius { get; set; } = 4.4f;
    public float Strength { get; set; } = 0.8f;
    public Colour Colour { get; set; } = new(1, 0.6f, 0.25f);

    /// <summary>How much the light is unsteady, as a fire is: 0 to 1.</summary>
    public float Flicker { get; set; }

    /// <summary>What is left of its strength while the effect on its object fades.</summary>
    internal float Fade { get; set; } = 1;

    /// <summary>Half of what it throws, since the picture of all lamps holds twice what a colour can.</summary>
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
