using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>
/// Deals the damage when an orb or blade that circles the hero touches an enemy. Despite the name, it contains no status effects.
/// </summary>
public sealed class ActiveEffectContainer(BaseProjectileDamageCharacteristic damage, float multiplier, string abilityId)
    : ICollisionDamageApplier
{
    /// <summary>Bonus of tarot cards, as a share of the ability's own damage: 0.2 adds a fifth.</summary>
    public float TaroBonus { get; set; }

    public float Damage => damage.CurrentDamage * damage.DamageBonus * (multiplier + multiplier * TaroBonus);

    public void ApplyCollisionHit(ICollisionDamageReceiver? collisionDamageReceiver, string source, ActiveEffectKind effectKind) =>
        collisionDamageReceiver?.Hit(new HitInfo(HitType.Collision, Damage, effectKind, new HitInfoProjectile(abilityId), null));
}
