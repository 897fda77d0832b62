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

/// <summary>Where an effect spawns and moves. Enemies only use effects with <see cref="SpawnOnPlayerPoint"/>.</summary>
public enum EnvironmentEffectMoveType { MoveToTarget, SpawnOnPlayerPoint, MoveToShooter }

[Content]
public sealed class EnvironmentEffectSettings
{
    public EnvironmentEffectMoveType MoveType { get; set; } = EnvironmentEffectMoveType.SpawnOnPlayerPoint;

    /// <summary>The effect's asset id.</summary>
    [Content(Required = true)] public string SpawnEffect { get; set; } = "";

    /// <summary>Speed on the way to the target in units a second. With a negative value the effect spawns at the target.</summary>
    public float Speed { get; set; } = -1;

    /// <summary>Seconds between the effect's arrival at the target and its start.</summary>
    public float Delay { get; set; }

    /// <summary>The shots that a stationary shooter fires. Without a value, the shooter fires the sequence of its own template.</summary>
    public ShotSequence? ShotSequence { get; set; }
}
