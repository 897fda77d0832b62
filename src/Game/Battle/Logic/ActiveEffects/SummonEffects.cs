using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>Brings an ally that hits with its applier's full damage.</summary>
public abstract class SummonEffect : ActiveEffect, IProjectileDamageApplier
{
    private IEffectApplier? _applier;
    private BaseProjectileDamageCharacteristic _damage = null!;

    /// <summary>How long the ally stays, in seconds.</summary>
    public float Duration { get; private set; }

    public sealed override void Apply(IEffectReceiver receiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damage)
    {
        (_applier, _damage) = (applier, damage);
        Register(receiver);
    }

    public void ApplyProjectileDamage(IProjectileDamageReceiver projectileDamageReceiver, HitInfoProjectile projectileInfo) =>
        projectileDamageReceiver.Hit(CreateHit(HitType.Ability, _damage.CurrentDamage * _damage.DamageBonus, _applier));

    protected override void Read(ActiveEffectData data) => Duration = data.GetFloatParam("duration");
}

/// <summary>A dead enemy may come back as a shadow that fights for the hero.</summary>
public sealed class SummonShadowClone : SummonEffect
{
    public override ActiveEffectKind Kind => ActiveEffectKind.SummonShadowClone;
    public override string Id => "summon_shadow_clone";
}

/// <summary>A hit on an enemy may summon a bat that fights for the hero.</summary>
public sealed class SummonOneEyeBat : SummonEffect
{
    public override ActiveEffectKind Kind => ActiveEffectKind.SummonOneEyeBat;
    public override string Id => "summon_oneeye_bat";
}
