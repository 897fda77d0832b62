using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.Projectiles;

/// <summary>
/// The kind of a projectile. <see cref="Main"/> ones fly to the front, and lose damage when abilities add more there; <see cref="Side"/>
/// ones fly elsewhere.
/// </summary>
public enum ProjectileType { Main, Side }

/// <summary>
/// The rules of one flying projectile. The scene object that moves it asks what it may do, and reports what has happened.
/// </summary>
public interface IProjectile : IProjectileDamageApplier
{
    WeaponInfo? WeaponInfo { get; }

    /// <summary>Factor on the projectile's speed.</summary>
    float SpeedMultiplier { get; }

    /// <summary>Distance in units by which a hit pushes the target. 0 for none.</summary>
    float KnockBackDistance { get; }
    bool CanKnockBack { get; }
    bool CanBounce { get; }
    bool CanRicochet { get; }
    bool CanPierce { get; }
    bool CanReturn { get; }

    /// <summary>Whether the projectile is flying back to its shooter.</summary>
    bool IsReturn { get; }

    void OnBounced();
    void OnRicochet();
    void OnPierced();
    void OnReturn();

    /// <summary>Ends the flight. The object is reused for another projectile.</summary>
    void ReturnToPool();
}
