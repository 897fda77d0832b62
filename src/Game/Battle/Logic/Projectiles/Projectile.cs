using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.Logic.Run;

namespace Embermoor.Battle.Logic.Projectiles;

/// <summary>A shot of an armed fighter: it carries the weapon's rules and status effects.</summary>
public sealed class Projectile(Action<SimpleProjectile> takeBack, CheatManager cheats) : SimpleProjectile(takeBack)
{
    private IEffectApplier? _effectApplier;
    private BaseProjectileDamageCharacteristic? _damage;
    private BaseHealthCharacteristic? _ownerHealth;
    private ProjectileType _type;

    public override float SpeedMultiplier => _damage?.SpeedMultiplier ?? 1;

    public override void ApplyProjectileDamage(IProjectileDamageReceiver projectileDamageReceiver, HitInfoProjectile projectileInfo)
    {
        if (_damage == null)
            return;

        // The hit may return this object to its pool, where it can be reused before the method ends.
        var (owner, applier, weapon) = (_ownerHealth, _effectApplier, WeaponInfo);
        var hit = _damage.GetHit(projectileDamageReceiver, projectileInfo);
        var type = hit.Kind == HitType.Normal && IsReturn ? HitType.NormalReturning : hit.Kind;
        var damage = type == HitType.Headshot ? hit.Damage : Weaken(hit.Damage);
        var isDeadly = cheats.IsMaxDamage && projectileDamageReceiver is IEnemy;

        projectileDamageReceiver.Hit(new HitInfo(type, isDeadly ? float.MaxValue : damage, Shooter as ICharacter, projectileInfo));
        owner?.ApplyVampirismHeal(damage);
        if (weapon == null || applier == null || projectileDamageReceiver is not IEffectReceiver receiver)
            return;

        for (var i = 0; i < weapon.ActiveEffects.Count; i++)
            applier.ApplyEffect(receiver, weapon.ActiveEffects[i]);
    }

    internal void Init(IEffectApplier? effectApplier, ICharacter character, WeaponInfo? weaponInfo,
        BaseProjectileDamageCharacteristic damage, BaseHealthCharacteristic ownerHealth, ProjectileType type)
    {
        Init(character, weaponInfo);
        (_effectApplier, _damage, _ownerHealth, _type) = (effectApplier, damage, ownerHealth, type);
    }

    internal override void Reset()
    {
        base.Reset();
        (_effectApplier, _damage, _ownerHealth, _type) = (null, null, null, ProjectileType.Main);
    }

    private float Weaken(float damage)
    {
        damage *= Multiplier;
        if (WeaponInfo is not { } weapon)
            return damage;

        damage *= MathF.Pow(1 - weapon.PiercingMultiplier, PiercedObjects);
        return damage * (_type == ProjectileType.Main ? weapon.MainShotMultiplier : weapon.SideShotMultiplier);
    }
}
