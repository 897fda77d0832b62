using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>Deals the damage when one of the hero's rings or blades touches an enemy.</summary>
public sealed class ActiveEffectContainer(BaseProjectileDamageCharacteristic damage, float multiplier, string abilityId)
    : ICollisionDamageApplier
{
    /// <summary>Share of the damage that tarot cards add.</summary>
    public float TaroBonus { get; set; }

    public void ApplyCollisionHit(ICollisionDamageReceiver? collisionDamageReceiver, string source, ActiveEffectKind effectKind)
    {
        var amount = damage.CurrentDamage * damage.DamageBonus * (multiplier + multiplier * TaroBonus);
        collisionDamageReceiver?.Hit(new HitInfo(HitType.Collision, amount, effectKind, new HitInfoProjectile(abilityId), null));
    }
}
