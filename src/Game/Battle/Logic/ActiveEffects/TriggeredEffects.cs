using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>A status effect that waits for its receiver to be hit or to die, and then hurts others around.</summary>
public abstract class TriggeredEffect(HitType hitType) : MultipliedActiveEffect, IProjectileDamageApplier
{
    private IEffectApplier? _applier;
    private BaseProjectileDamageCharacteristic _damage = null!;

    public sealed override void Apply(IEffectReceiver receiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damage)
    {
        (_applier, _damage) = (applier, damage);
        Register(receiver);
    }

    public void Invoke(IProjectileDamageReceiver receiver) => receiver.Hit(CreateHit(hitType, GetDamage(_applier, _damage), _applier));

    public void ApplyProjectileDamage(IProjectileDamageReceiver projectileDamageReceiver, HitInfoProjectile projectileInfo) =>
        Invoke(projectileDamageReceiver);
}

/// <summary>The receiver explodes when it dies.</summary>
public sealed class DeathBomb() : TriggeredEffect(HitType.Normal)
{
    public override ActiveEffectKind Kind => ActiveEffectKind.DeathBomb;
    public override string Id => "death_bomb";
}

/// <summary>The receiver fires shots at others when it dies.</summary>
public sealed class DeathNova() : TriggeredEffect(HitType.Normal)
{
    public override ActiveEffectKind Kind => ActiveEffectKind.DeathNova;
    public override string Id => "death_nova";
}

/// <summary>The receiver fires shots at others when it is hit.</summary>
public sealed class HolyTouch() : TriggeredEffect(HitType.HolyTouch)
{
    public override ActiveEffectKind Kind => ActiveEffectKind.HolyTouch;
    public override string Id => "holy_touch";
}

/// <summary>When the receiver dies, a burst puts <see cref="BurstEffect"/> on the enemies that it reaches.</summary>
public sealed class ChillBlast : ActiveEffect
{
    public const string EffectId = "chill_blast";
    public const string BurstEffect = "ice";

    public override ActiveEffectKind Kind => ActiveEffectKind.ChillBlast;
    public override string Id => EffectId;

    public override void Apply(IEffectReceiver receiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damage) =>
        Register(receiver);
}
