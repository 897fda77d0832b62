using Embermoor.Battle.World.Shots;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Zones;

/// <summary>An attack of zones and strikes, one after another.</summary>
public sealed class EnvironmentEffectsSequence : Asset
{
    public List<EnvironmentEffectsSettings> Settings { get; set; } = [];
}

[Content]
public sealed class EnvironmentEffectsSettings
{
    [Content(Required = true)] public EnvironmentEffect EnvironmentEffect { get; set; } = null!;

    /// <summary>Seconds from the start of the previous entry to the start of this one.</summary>
    public float StartDelay { get; set; }
}

/// <summary>Several environment effects that start together.</summary>
public sealed class EnvironmentEffect : Asset
{
    public List<EnvironmentEffectSettings> EnvironmentEffectSettings { get; set; } = [];
}

/// <summary>
/// Where an effect spawns. Only <see cref="SpawnOnPlayerPoint"/> works, which is the hero's position; effects with another value never
/// spawn.
/// </summary>
public enum EnvironmentEffectMoveType { MoveToTarget, SpawnOnPlayerPoint, MoveToShooter }

[Content]
public sealed class EnvironmentEffectSettings
{
    public EnvironmentEffectMoveType MoveType { get; set; } = EnvironmentEffectMoveType.SpawnOnPlayerPoint;

    /// <summary>The effect's asset id.</summary>
    [Content(Required = true)] public string SpawnEffect { get; set; } = "";

    /// <summary>
    /// Speed of an effect that travels to its target, in units a second. It changes nothing at present, because all effects spawn at the
    /// target.
    /// </summary>
    public float Speed { get; set; } = -1;

    /// <summary>Seconds from the effect's spawn to its start.</summary>
    public float Delay { get; set; }

    /// <summary>The shots that a stationary shooter fires. Without a value, the shooter fires the sequence of its own template.</summary>
    public ShotSequence? ShotSequence { get; set; }
}
