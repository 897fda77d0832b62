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

    /// <summary>Seconds that a line takes to grow to its full length. Lines that follow the hero have it at once.</summary>
    public float Duration { get; set; }
}
