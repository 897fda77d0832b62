using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots;

public enum ProjectileTrajectory { Straight, Parabolic, HighParabolic, Sinusoidal, AutoAiming, StraightExpandingMove }

/// <summary>How a projectile's body turns along an arc.</summary>
public enum ProjectileRotation { None, TrajectoryYOnly, Trajectory }

/// <summary>How one kind of projectile flies. What it does to whom it hits is its shooter's business.</summary>
public sealed class Projectile : Asset
{
    private const float LongestLife = 10;

    /// <summary>The id of its object in the battle's table, if that isn't called the same.</summary>
    public string Asset { get => field.Length > 0 ? field : Name; set; } = "";

    /// <summary>Units a second, up to 40: faster ones would skip their targets.</summary>
    public float Speed { get; set; }
    public ProjectileTrajectory Trajectory { get; set; }
    public ProjectileRotation RotationType { get; set; } = ProjectileRotation.TrajectoryYOnly;

    /// <summary>Seconds of flight; 0 stands for the longest life there is.</summary>
    public float Lifetime { get; set; }
    public float LifetimeOrLongest => Lifetime == 0 ? LongestLife : Lifetime;

    /// <summary>Walls it bounces off when an enemy fires it. The hero's abilities bring their own.</summary>
    public int BounceCount { get; set; }

    /// <summary>Goes on after a hit.</summary>
    public bool CanReturn { get; set; }
    public bool IgnoreObstacle { get; set; }
    public bool IgnoreFrame { get; set; }
    public bool IgnoreEnemy { get; set; }
    public bool IgnoreShield { get; set; }

    /// <summary>A particle effect where it meets a wall or the ground.</summary>
    public string DespawnEffect { get; set; } = "";

    /// <summary>A zone and a stationary shooter that it leaves where it ends, whatever ended it.</summary>
    public string EnvironmentEffect { get; set; } = "";
    public string ShootingEnvironmentEffect { get; set; } = "";

    public bool IsSummonEnemy { get; set; }
    public int MaxAmountSummonEnemy { get; set; }

    /// <summary>Units to each side.</summary>
    public float SinusoidalAmplitude { get; set; } = 1.5f;
    public float SinusoidalFrequency { get; set; } = 1;

    /// <summary>It hangs still between these seconds of its flight.</summary>
    public Vector2 AutoAimingMovingDelay { get; set; }

    /// <summary>Nearer than this it follows its target no longer.</summary>
    public float AutoAimingDistanceToStop { get; set; } = 1;
    public float AutoAimingRotationSpeed { get; set; }

    public bool IsParabola => Trajectory is ProjectileTrajectory.Parabolic or ProjectileTrajectory.HighParabolic;
    public bool IsSinusoidal => Trajectory == ProjectileTrajectory.Sinusoidal;
    public bool IsAutoAiming => Trajectory == ProjectileTrajectory.AutoAiming;
}
