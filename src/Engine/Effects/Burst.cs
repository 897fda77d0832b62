namespace Embermoor.Engine;

/// <summary>Particles that come at once.</summary>
[Content]
public sealed class Burst
{
    /// <summary>Seconds after the start of a run.</summary>
    public float At { get; set; }
    public FloatRange Count { get; set; } = 10;

    /// <summary>How often it comes, and the seconds between.</summary>
    public int Cycles { get; set; } = 1;
    public float Interval { get; set; } = 0.05f;

    /// <summary>0 never, 1 always.</summary>
    public float Chance { get; set; } = 1;

    internal float Last => At + (Cycles - 1) * Interval;
}
