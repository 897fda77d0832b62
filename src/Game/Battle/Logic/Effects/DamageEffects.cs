using Embermoor.Battle.Logic.Characteristics;

namespace Embermoor.Battle.Logic.Effects;

/// <summary>Shots hurt more.</summary>
public sealed class AddDamageEffect : MultipliedEffect
{
    private bool _compounds;

    public override EffectKind Kind => EffectKind.AddDamage;

    public override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is IProjectileDamageCharacteristicHolder { ProjectileDamageCharacteristic: var damage })
            damage.CurrentDamage += (_compounds ? damage.CurrentDamage : damage.BaseDamage) * Multiplier;
    }

    protected override void Read(AbilityEffectData data)
    {
        base.Read(data);
        data.TryGetBoolParam("is_current", out _compounds);
    }
}

public sealed class CritMaster : MultipliedEffect
{
    private float _chance;

    public override EffectKind Kind => EffectKind.CritMaster;

    public override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is not IProjectileDamageCharacteristicHolder { ProjectileDamageCharacteristic: var damage })
            return;

        damage.CritChance += _chance;
        damage.CritMultiplier += Multiplier;
    }

    protected override void Read(AbilityEffectData data)
    {
        base.Read(data);
        _chance = data.GetFloatParam("multiplier_chance");
    }
}

public sealed class Headshot : Effect
{
    private float _chance;

    public override EffectKind Kind => EffectKind.Headshot;

    public override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is IProjectileDamageCharacteristicHolder { ProjectileDamageCharacteristic: var damage })
            damage.HeadshotChance += _chance;
    }

    protected override void Read(AbilityEffectData data) => _chance = data.GetFloatParam("multiplier_chance");
}

public sealed class HeadshotAtDeath : Effect
{
    private float _chance;
    private float _hp;

    public override EffectKind Kind => EffectKind.HeadshotAtDeath;

    public override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is IProjectileDamageCharacteristicHolder { ProjectileDamageCharacteristic: var damage })
            (damage.HeadshotAtDeathChance, damage.HeadshotAtDeathHp) = (_chance, _hp);
    }

    protected override void Read(AbilityEffectData data) =>
        (_chance, _hp) = (data.GetFloatParam("headshot_chance"), data.GetFloatParam("hp"));
}

/// <summary>The more health is lost, the harder the hits.</summary>
public sealed class RageEffect : Effect
{
    public override EffectKind Kind => EffectKind.Rage;

    public override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is IProjectileDamageCharacteristicHolder { ProjectileDamageCharacteristic: var damage }
            and IHealthCharacteristicHolder { HealthCharacteristic: var health })
        {
            damage.AddModifier(() => damage.BaseDamage * (1 - health.Health / health.MaxHealth));
        }
    }
}

/// <summary>Multiplies the time between shots: below 1 is faster.</summary>
public sealed class AddAttackSpeedEffect : MultipliedEffect
{
    public override EffectKind Kind => EffectKind.AddAttackSpeed;

    public override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is IProjectileDamageCharacteristicHolder { ProjectileDamageCharacteristic: var damage })
            damage.BaseAttackSpeed *= Multiplier;
    }

    protected override void Read(AbilityEffectData data)
    {
        base.Read(data);
        if (Multiplier <= 0)
            throw new InvalidDataException($"{AbilityId}: nobody can shoot {Multiplier} times as slowly");
    }
}
