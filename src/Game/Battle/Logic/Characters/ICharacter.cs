using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Projectiles;

namespace Embermoor.Battle.Logic.Characters;

/// <summary>The data and rules of a fighter: health, damage and status effects. Its scene object is a <c>CharacterController</c>.</summary>
public interface ICharacter : IProjectileDamageReceiver, IProjectileDamageApplier, IEffectReceiver, ICharacteristicHolder
{
    event Action<ActiveEffect>? EffectAdded;
    event Action<ActiveEffect>? EffectUpdated;
    event Action<ActiveEffect>? EffectRemoved;

    /// <summary>All status effects are about to end at once.</summary>
    event Action? EffectResetting;

    BaseHealthCharacteristic BaseHealthCharacteristic { get; }
    BaseProjectileDamageCharacteristic BaseProjectileCharacteristic { get; }

    /// <summary>All status effects on the fighter, in a new list, because effects may end while a caller iterates.</summary>
    IReadOnlyList<ActiveEffect> AppliedActiveEffects { get; }
    float MoveSpeed { get; set; }

    IProjectile GetProjectile();
}

public interface IProjectileDamageReceiver
{
    bool IsBoss { get; }

    /// <summary>Whether the fighter has been hit before. Only the first hit can be a headshot.</summary>
    bool IsDamageReceivedOnce { get; }
    float Health { get; }
    float MaxHP { get; }

    void Hit(HitInfo hitInfo);
}

public interface IProjectileDamageApplier
{
    void ApplyProjectileDamage(IProjectileDamageReceiver projectileDamageReceiver, HitInfoProjectile projectileInfo);
}

/// <summary>Takes damage from the touch of a body or a blade, by other rules than damage from shots.</summary>
public interface ICollisionDamageReceiver
{
    void Hit(HitInfo hitInfo);
}

public interface ICollisionDamageApplier
{
    void ApplyCollisionHit(ICollisionDamageReceiver? collisionDamageReceiver, string source, ActiveEffectKind effectKind);
}
