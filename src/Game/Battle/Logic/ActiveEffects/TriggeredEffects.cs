using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>Waits on its receiver for a hit or for death, and then hurts those around.</summary>
public abstract class TriggeredEffect(HitType hitType) : MultipliedActiveEffect, IProjectileDamageApplier
{
    private HitInfo _hit;

    public sealed override void Apply(IEffectReceiver receiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damage)
    {
        _hit = CreateHit(hitType, GetDamage(applier, damage), applier);
        Register(receiver);
    }

    public void Invoke(IProjectileDamageReceiver receiver) => receiver.Hit(_hit);

    public void ApplyProjectileDamage(IProjectileDamageReceiver projectileDamageReceiver, HitInfoProjectile projectileInfo) =>
        Invoke(projectileDamageReceiver);
}

/// <summary>The dead explode.</summary>
public sealed class DeathBomb() : TriggeredEffect(HitType.Normal)
{
    public override ActiveEffectKind Kind => ActiveEffectKind.DeathBomb;
    public override string Id => "death_bomb";
}

/// <summary>The dead send out shots.</summary>
public sealed class DeathNova() : TriggeredEffect(HitType.Normal)
{
    public override ActiveEffectKind Kind => ActiveEffectKind.DeathNova;
    public override string Id => "death_nova";
}

/// <summary>Whoever is hit sends out shots.</summary>
public sealed class HolyTouch() : TriggeredEffect(HitType.HolyTouch)
{
    public override ActiveEffectKind Kind => ActiveEffectKind.HolyTouch;
    public override string Id => "holy_touch";
}

/// <summary>The dead leave a burst that puts <see cref="BurstEffect"/> on those who step in.</summary>
public sealed class ChillBlast : ActiveEffect
{
    public const string EffectId = "chill_blast";
    public const string BurstEffect = "ice";

    public override ActiveEffectKind Kind => ActiveEffectKind.ChillBlast;
    public override string Id => EffectId;

    public override void Apply(IEffectReceiver receiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damage) =>
        Register(receiver);
}
