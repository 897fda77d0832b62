using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots;

/// <summary>The warning before a shot: a line for each of its projectiles.</summary>
public sealed class AimingSequence : Asset
{
    [Content(Required = true)] public AimingSettings AimingSettings { get; set; } = null!;
}

[Content]
public sealed class AimingSettings
{
    [Content(Required = true)] public Shot Shot { get; set; } = null!;
    public float StartDelay { get; set; }

    /// <summary>Seconds in which a line that stands still grows to its length.</summary>
    public float Duration { get; set; }
}
