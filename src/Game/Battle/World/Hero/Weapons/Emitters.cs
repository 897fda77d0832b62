using Embermoor.Battle.World.Shots;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.World.Hero.Weapons;

/// <summary>The muzzles that fire in one direction, such as to the front or to the back.</summary>
public sealed class EmittersController : Component
{
    [Content(Required = true)] private List<ProjectileEmitter> _emitters = [];

    /// <summary>Degrees that are added to the direction of the shots.</summary>
    public float Angle { get; set; }

    /// <summary>
    /// The muzzle for one of several projectiles. The first muzzle is in the middle, so it is left out for an even number.
    /// </summary>
    public ProjectileEmitter GetEmitter(int projectileNumber, int count) =>
        _emitters[Math.Min(projectileNumber + (count % 2 == 0 ? 1 : 0), _emitters.Count - 1)];
}

[Content]
public sealed class DiagonalEmitter
{
    [Content(Required = true)] public ProjectileEmitter Emitter { get; set; } = null!;
    public bool IsRight { get; set; } = true;
    public int Sign => IsRight ? 1 : -1;
}

/// <summary>All muzzles of a weapon.</summary>
public sealed class WeaponEmitters : Component
{
    [Content(Required = true)] public EmittersController Front { get; set; } = null!;
    [Content(Required = true)] public EmittersController Back { get; set; } = null!;
    public List<EmittersController> Side { get; set; } = [];
    public List<DiagonalEmitter> Diagonal { get; set; } = [];
}

[Content]
public sealed class PlayerWeaponEmitter
{
    public WeaponType WeaponType { get; set; }
    [Content(Required = true)] public WeaponEmitters Emitter { get; set; } = null!;
}

/// <summary>The muzzles of the hero for each weapon.</summary>
public sealed class PlayerEmitterController : Component
{
    [Content(Required = true)] private WeaponEmitters _usual = null!;
    [Content] private List<PlayerWeaponEmitter> _emitters = [];

    /// <summary>The emitter in the axis of the hero's body, where returning projectiles end.</summary>
    [Content(Required = true)] public ProjectileEmitter BaseEmitter { get; set; } = null!;

    public WeaponEmitters GetEmitters(WeaponType type) => _emitters.Find(line => line.WeaponType == type)?.Emitter ?? _usual;
}
