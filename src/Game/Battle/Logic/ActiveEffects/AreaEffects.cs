using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>A status effect that hurts everyone who comes near its receiver.</summary>
public abstract class AreaEffect(HitType hitType, bool canUpdate = false) : MultipliedActiveEffect
{
    private IEffectApplier? _applier;
    private BaseProjectileDamageCharacteristic _damage = null!;

    /// <summary>Seconds between two hits on one target. The first comes at once.</summary>
    public float Frequency { get; private set; }

    public sealed override void Apply(IEffectReceiver receiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damage)
    {
        if (receiver is not IProjectileDamageReceiver || (!canUpdate && !receiver.CanApply(Kind)))
            return;

        (_applier, _damage) = (applier, damage);
        Register(receiver, canUpdate);
    }

    public void ApplyDamage(IProjectileDamageReceiver? damageReceiver) =>
        damageReceiver?.Hit(CreateHit(hitType, GetDamage(_applier, _damage), _applier));

    protected override void Read(ActiveEffectData data)
    {
        base.Read(data);
        Frequency = data.GetFloatParam("frequency");
    }
}

/// <summary>An area effect that keeps hurting a target for some time after it came near.</summary>
public abstract class ElementalAreaEffect(HitType hitType, bool canUpdate = false) : AreaEffect(hitType, canUpdate)
{
    /// <summary>Seconds for which a target is hurt after it came near, even if it leaves meanwhile.</summary>
    public float Duration { get; private set; }

    protected override void Read(ActiveEffectData data)
    {
        base.Read(data);
        Duration = data.GetFloatParam("duration");
    }
}

public sealed class FireAoEEffect() : ElementalAreaEffect(HitType.Fire, canUpdate: true)
{
    public override ActiveEffectKind Kind => ActiveEffectKind.FireAoE;
    public override string Id => "fire_aoe";
}

public sealed class PoisonAoEEffect() : ElementalAreaEffect(HitType.Poison, canUpdate: true)
{
    public override ActiveEffectKind Kind => ActiveEffectKind.PoisonAoE;
    public override string Id => "poison_aoe";
}

public sealed class BoltAoEEffect() : ElementalAreaEffect(HitType.Bolt)
{
    public override ActiveEffectKind Kind => ActiveEffectKind.BoltAoE;
    public override string Id => "bolt_aoe";
}

/// <summary>An area effect that also slows its targets.</summary>
public sealed class MovementFreezeAoEEffect() : AreaEffect(HitType.Ice)
{
    public override ActiveEffectKind Kind => ActiveEffectKind.MovementFreezeAoE;
    public override string Id => "movement_freeze_aoe";

    /// <summary>Seconds for which a target is hurt after it came near. Bosses have <see cref="DurationBoss"/> instead.</summary>
    public float DurationDefault { get; private set; }
    public float DurationBoss { get; private set; }

    /// <summary>Factor on the target's speed.</summary>
    public float Slowdown { get; private set; }
    public float SlowdownDuration { get; private set; }

    protected override void Read(ActiveEffectData data)
    {
        base.Read(data);
        (DurationDefault, DurationBoss) = (data.GetFloatParam("duration_default"), data.GetFloatParam("duration_boss"));
        (Slowdown, SlowdownDuration) = (data.GetFloatParam("slowdown"), data.GetFloatParam("slowdown_duration"));
    }
}
