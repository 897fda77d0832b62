using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>What the touch of a blade deals.</summary>
public sealed class ActiveEffectContainer(BaseProjectileDamageCharacteristic damage, float multiplier, string abilityId)
    : ICollisionDamageApplier
{
    /// <summary>By tarot cards.</summary>
    public float TaroBonus { get; set; }

    public void ApplyCollisionHit(ICollisionDamageReceiver? collisionDamageReceiver, string source, ActiveEffectKind effectKind)
    {
        var amount = damage.CurrentDamage * damage.DamageBonus * (multiplier + multiplier * TaroBonus);
        collisionDamageReceiver?.Hit(new HitInfo(HitType.Collision, amount, effectKind, new HitInfoProjectile(abilityId), null));
    }
}
