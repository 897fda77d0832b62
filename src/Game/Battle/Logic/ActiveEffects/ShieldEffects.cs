using Embermoor.Battle.Logic.Characteristics;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>
/// A shield against all damage but that of fire, ice, poison and lightning. Its <c>ShieldView</c> in the scene raises and lowers it.
/// </summary>
public abstract class ShieldEffect : ActiveEffect
{
    private HealthCharacteristic? _health;
    private bool _isUp;

    /// <summary>How long the shield protects, in seconds.</summary>
    public float Duration { get; private set; }

    public sealed override void Apply(IEffectReceiver receiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damage)
    {
        if (receiver is not IHealthCharacteristicHolder holder || !receiver.CanApply(Kind))
            return;

        _health = holder.HealthCharacteristic;
        Register(receiver);
    }

    public bool CanDefence() => _health is { IsRising: false };
    public void DefenceStart() => Switch(true);
    public void DefenceComplete() => Switch(false);

    public override void Dispose()
    {
        base.Dispose();
        DefenceComplete();
        _health = null;
    }

    protected override void Read(ActiveEffectData data) => Duration = data.GetFloatParam("duration");

    private void Switch(bool isUp)
    {
        if (_health == null || _isUp == isUp)
            return;

        _isUp = isUp;
        _health.Shields += isUp ? 1 : -1;
    }
}

/// <summary>A shield that returns after a pause.</summary>
public sealed class DefenceEffect : ShieldEffect
{
    public override ActiveEffectKind Kind => ActiveEffectKind.DamageDefence;
    public override string Id => "damage_defence_inf";

    /// <summary>Pause in seconds until the shield returns; -1 if it doesn't.</summary>
    public float Frequency { get; private set; }

    protected override void Read(ActiveEffectData data)
    {
        base.Read(data);
        Frequency = data.GetFloatParam("frequency") - Duration;
    }
}

/// <summary>The shield that protects the hero once after his revival.</summary>
public sealed class DefenceSingleEffect : ShieldEffect
{
    public override ActiveEffectKind Kind => ActiveEffectKind.DamageDefenceSingle;
    public override string Id => "damage_defence_single_use";
}
