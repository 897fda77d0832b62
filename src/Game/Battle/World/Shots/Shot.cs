using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots;

/// <summary>One shot: the projectiles that leave at the same time.</summary>
public sealed class Shot : Asset
{
    public List<ProjectileSettings> ProjectileSettings { get; set; } = [];
}

[Content]
public sealed class ProjectileSettings
{
    [Content(Required = true)] public Projectile Projectile { get; set; } = null!;

    /// <summary>Degrees to the right of the line to the target.</summary>
    public float Angle { get; set; }

    /// <summary>
    /// Name of the shooter's <see cref="ProjectileEmitter"/> from which the shot leaves. If there is none of that name, it leaves from the
    /// first.
    /// </summary>
    public string EmitterId { get; set; } = "";

    /// <summary>How far the shot may miss across the line of fire, in units.</summary>
    public float DeltaX { get; set; }

    /// <summary>How far the shot may miss along the line of fire, in units.</summary>
    public float DeltaZ { get; set; }
}
