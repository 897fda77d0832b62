namespace Embermoor.Engine;

/// <summary>The emitter's shape: where particles start, and in which direction. All point along the object's local y.</summary>
public enum ParticleShape
{
    /// <summary>From a disc of the radius, spreading by the angle.</summary>
    Cone,

    /// <summary>From a sphere, in all directions.</summary>
    Ball,

    /// <summary>Outwards from a circle; the angle tilts the direction upwards.</summary>
    Ring,
}

public enum ParticleFacing
{
    Viewer,

    /// <summary>Lies on the ground.</summary>
    Ground,

    /// <summary>Aligned with its velocity.</summary>
    Flight,

    /// <summary>An upright billboard that rotates about the vertical axis only.</summary>
    Upright,
}

/// <summary>Sparks, smoke, fire. Systems on objects below are its children and play along.</summary>
public sealed partial class Particles : Component, IUpdateListItem, IWorldQuads
{
    public EffectTexture Picture { get; set; } = EffectSprite.Glow;

    /// <summary>An icon in place of the texture: coins, gems.</summary>
    public VectorImage? Icon { get; set; }

    /// <summary>0 is alpha blending, 1 additive.</summary>
    public float Light { get; set; }

    public ParticleFacing Facing { get; set; }

    /// <summary>The ratio of length to width, for particles aligned with their velocity.</summary>
    public float Stretch { get; set; } = 1;

    /// <summary>Drawn this much nearer to the viewer, so that flames are seen on a body and not in it.</summary>
    public float DepthOffset { get; set; }

    /// <summary>The length of one run and the delay before it, in seconds.</summary>
    public float Duration { get; set; } = 1;
    public float Wait { get; set; }
    public bool Loop { get; set; }

    /// <summary>Particles a second, beside bursts.</summary>
    public float Rate { get; set; }
    public List<Burst> Bursts { get; set; } = [];

    /// <summary>The maximum number of live particles.</summary>
    public int Limit { get; set; } = 100;

    public ParticleShape Shape { get; set; }
    public float Radius { get; set; }
    public float Angle { get; set; } = 20;

    public FloatRange Life { get; set; } = 1;
    public FloatRange Speed { get; set; } = 1;
    public FloatRange Size { get; set; } = 0.3f;

    /// <summary>The start rotation in degrees, and the rotation speed in degrees per second.</summary>
    public FloatRange Turn { get; set; }
    public FloatRange Spin { get; set; }

    /// <summary>In units per second squared. Negative values rise.</summary>
    public float Gravity { get; set; }

    /// <summary>Roughly the fraction of the speed that is lost per second.</summary>
    public float Drag { get; set; }

    /// <summary>Above 0, particles bounce off the ground with this fraction of their speed.</summary>
    public float Bounce { get; set; }

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>Each particle has a colour between the two.</summary>
    public Colour? OtherColour { get; set; }

    /// <summary>Multiplied with the size and the colour over the life of a particle, from 0 to 1.</summary>
    public Curve? Grow { get; set; }
    public Gradient? Fade { get; set; }

    /// <summary>Particles are simulated in local space: they move and rotate with the object.</summary>
    public bool Local { get; set; }

    /// <summary>
    /// Above 0 they are weather: they fill a square of this side, which repeats over the whole land, so that it snows wherever one
    /// looks. Below a <see cref="Ground"/> they show only while that one is drawn.
    /// </summary>
    public float Tile { get; set; }

    /// <summary>Begins whenever the object is activated.</summary>
    public bool PlayOnEnable { get; set; } = true;

    /// <summary>A lamp on the same object shines while it plays, and fades within these seconds if there are any.</summary>
    public float LampLife { get; set; }

    /// <summary>Particles fly there, and arrive at the end of their life.</summary>
    public Transform? Target { get; set; }
}
