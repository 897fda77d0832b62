using System.Numerics;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Projectiles;

namespace Embermoor.Battle.Logic.Characters;

/// <summary>The data of one hit: its damage and kind, and who or what has dealt it.</summary>
public readonly record struct HitInfo
{
    public HitInfo(HitType hitType, float damage) : this(hitType, damage, null, default(HitInfoProjectile)) { }

    public HitInfo(HitType hitType, float damage, ICharacter? character, HitInfoProjectile projectileInfo)
    {
        Kind = hitType;
        Damage = GetDamage(hitType, damage);
        Character = character;
        ProjectileInfo = projectileInfo;
        ActiveEffectKind = ActiveEffectKind.Empty;
    }

    /// <summary>Creates a hit by a status effect.</summary>
    public HitInfo(HitType hitType, float damage, ActiveEffectKind activeEffectKind, HitInfoProjectile projectileInfo,
        IReadOnlyDictionary<string, List<string>>? sourceEquipment) : this(hitType, damage, null, projectileInfo)
    {
        ActiveEffectKind = activeEffectKind;
        SourceEquipment = sourceEquipment;
    }

    public float Damage { get; }
    public HitType Kind { get; }
    public ICharacter? Character { get; }
    public HitInfoProjectile ProjectileInfo { get; }

    /// <summary>The kind of the status effect that has dealt the hit. <see cref="ActiveEffectKind.Empty"/> for all other hits.</summary>
    public ActiveEffectKind ActiveEffectKind { get; }

    /// <summary>
    /// The ids of the worn items that give each status effect, by the effect's id. Only set for hits by status effects that a fighter has
    /// applied.
    /// </summary>
    public IReadOnlyDictionary<string, List<string>>? SourceEquipment { get; }

    /// <summary>Raises the damage of shots and collisions to at least 1. Status effects may deal less.</summary>
    public static float GetDamage(HitType hitType, float damage) =>
        damage < 1 && hitType is HitType.Normal or HitType.NormalReturning or HitType.Collision ? 1 : damage;
}

/// <param name="Source">Who or what hit: an enemy's id, an effect's id, "Pet"; empty for a projectile.</param>
public readonly record struct HitInfoProjectile(Vector3 Position, Vector3 Direction, string? Source, IProjectile? Projectile = null)
{
    public HitInfoProjectile(string? source) : this(Vector3.Zero, Vector3.Zero, source) { }
    public HitInfoProjectile(Vector3 position, Vector3 direction, IProjectile projectile) : this(position, direction, "", projectile) { }
}
