using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.Projectiles;

/// <summary><see cref="Main"/> ones weaken with each further shot to the front.</summary>
public enum ProjectileType { Main, Side }

/// <summary>The rules of one flying shot: whoever moves it asks what it may do, and tells it what it did.</summary>
public interface IProjectile : IProjectileDamageApplier
{
    WeaponInfo? WeaponInfo { get; }

    /// <summary>On its speed.</summary>
    float SpeedMultiplier { get; }

    /// <summary>0 for a shot that moves nobody.</summary>
    float KnockBackDistance { get; }
    bool CanKnockBack { get; }
    bool CanBounce { get; }
    bool CanRicochet { get; }
    bool CanPierce { get; }
    bool CanReturn { get; }

    /// <summary>On its way back.</summary>
    bool IsReturn { get; }

    void OnBounced();
    void OnRicochet();
    void OnPierced();
    void OnReturn();

    /// <summary>The flight is over; it will be another shot.</summary>
    void ReturnToPool();
}
