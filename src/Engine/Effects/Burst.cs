namespace Embermoor.Engine;

/// <summary>Particles that are emitted at once.</summary>
[Content]
public sealed class Burst
{
    /// <summary>Seconds after the start of a run.</summary>
    public float At { get; set; }
    public FloatRange Count { get; set; } = 10;

    /// <summary>The number of repeats, and the seconds between them.</summary>
    public int Cycles { get; set; } = 1;
    public float Interval { get; set; } = 0.05f;

    /// <summary>0 never, 1 always.</summary>
    public float Chance { get; set; } = 1;

    internal float Last => At + (Cycles - 1) * Interval;
}
