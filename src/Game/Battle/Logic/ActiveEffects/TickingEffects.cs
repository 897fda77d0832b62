using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>A status effect that hurts its receiver at regular intervals.</summary>
public abstract class TickingEffect(HitType hitType) : MultipliedActiveEffect
{
    private IProjectileDamageReceiver? _target;
    private HitInfo _hit;

    /// <summary>Seconds between two ticks. The first comes after one such time.</summary>
    public float Frequency { get; private set; }

    /// <summary>Seconds that the status effect lasts. A tick at the very end still counts.</summary>
    public float Duration { get; private set; }

    public sealed override void Apply(IEffectReceiver receiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damage)
    {
        if (receiver is not IProjectileDamageReceiver target || !receiver.CanApply(Kind))
            return;

        _target = target;
        _hit = CreateHit(hitType, GetDamage(applier, damage), applier);
        Register(receiver);
    }

    /// <summary>Deals the damage of one tick.</summary>
    public void Invoke() => _target?.Hit(_hit);

    public override void Dispose()
    {
        base.Dispose();
        _target = null;
    }

    protected override void Read(ActiveEffectData data)
    {
        base.Read(data);
        (Frequency, Duration) = (data.GetFloatParam("frequency"), data.GetFloatParam("duration"));
    }
}

public sealed class FireEffect() : TickingEffect(HitType.Fire)
{
    public override ActiveEffectKind Kind => ActiveEffectKind.Fire;
    public override string Id => "fire";
}

public sealed class PoisonEffect() : TickingEffect(HitType.Poison)
{
    public override ActiveEffectKind Kind => ActiveEffectKind.Poison;
    public override string Id => "poison";
}

public sealed class IceEffect() : TickingEffect(HitType.Ice)
{
    public override ActiveEffectKind Kind => ActiveEffectKind.Ice;
    public override string Id => "ice";
}
