using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots;

/// <summary>Shots one after another, and the effects at the muzzle that go with them.</summary>
public sealed class ShotSequence : Asset
{
    /// <summary>Fires along the world's z axis instead of at the target.</summary>
    public bool UseGlobalAngle { get; set; }
    public List<ShotSettings> ShotSettings { get; set; } = [];
    public List<FXShotSettings> FXShotSettings { get; set; } = [];
}

[Content]
public sealed class ShotSettings
{
    [Content(Required = true)] public Shot Shot { get; set; } = null!;

    /// <summary>Seconds from the previous shot to this one. For the first shot, they count from the start of the sequence.</summary>
    public float StartDelay { get; set; }

    /// <summary>Seconds from the previous shot to the shooter's own muzzle effect for this one.</summary>
    public float FXDelay { get; set; }
}

[Content]
public sealed class FXShotSettings
{
    [Content(Required = true)] public FXShot FXShot { get; set; } = null!;

    /// <summary>Seconds from the previous effects to these.</summary>
    public float Delay { get; set; }
    public float Duration { get; set; }
}

/// <summary>Effects that show together at a shooter's muzzles.</summary>
public sealed class FXShot : Asset
{
    public List<FXProjectileSettings> FXProjectileSettings { get; set; } = [];
}

[Content]
public sealed class FXProjectileSettings
{
    /// <summary>The effect's asset id.</summary>
    public string EffectName { get; set; } = "";
    public float Angle { get; set; }
    public string EmitterId { get; set; } = "";

    /// <summary>The effect follows the muzzle.</summary>
    public bool EmitterIsParent { get; set; }
}
