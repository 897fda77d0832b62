using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.Effects;

public abstract class HealthEffect : MultipliedEffect
{
    public sealed override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is IHealthCharacteristicHolder holder)
            ApplyTo(holder.HealthCharacteristic);
    }

    protected abstract void ApplyTo(HealthCharacteristic health);
}

/// <summary>Heals once by a share of the maximum.</summary>
public sealed class HpBoostHealEffect : HealthEffect
{
    private bool _countsBonus;

    public override EffectKind Kind => EffectKind.HealHpBoost;

    protected override void Read(AbilityEffectData data)
    {
        base.Read(data);
        data.TryGetBoolParam("is_current", out _countsBonus);
    }

    protected override void ApplyTo(HealthCharacteristic health)
    {
        if (health.IsAlive)
            health.AddHealth((_countsBonus ? health.MaxHealth : health.BaseMaxHealth) * Multiplier);
    }
}

/// <summary>Hearts heal more.</summary>
public sealed class StrongHeartEffect : HealthEffect
{
    public override EffectKind Kind => EffectKind.IncreaseHeal;
    protected override void ApplyTo(HealthCharacteristic health) => health.HealMultiplier += Multiplier;
}

public sealed class IncreaseMaxHp : HealthEffect
{
    public override EffectKind Kind => EffectKind.IncreaseMaxHp;

    protected override void ApplyTo(HealthCharacteristic health)
    {
        health.BaseMaxHealth *= 1 + Multiplier;
        health.MaxHealthRate++;
    }
}

public sealed class DecreaseMaxHp : HealthEffect
{
    public override EffectKind Kind => EffectKind.DecreaseMaxHp;

    protected override void ApplyTo(HealthCharacteristic health)
    {
        health.BaseMaxHealth *= 1 - Multiplier;
        health.MaxHealthRate--;
    }
}

public sealed class DodgeMaster : HealthEffect
{
    public override EffectKind Kind => EffectKind.DodgeMaster;
    protected override void ApplyTo(HealthCharacteristic health) => health.AddDodgeChance(Multiplier);
}

/// <summary>Every hit on an enemy heals.</summary>
public sealed class VampireEffect : HealthEffect
{
    public override EffectKind Kind => EffectKind.Vampire;

    protected override void ApplyTo(HealthCharacteristic health)
    {
        health.VampireHealMultiplier += Multiplier;
        health.IsVampire = true;
    }
}

/// <summary>Takes away the health that is above the maximum.</summary>
public sealed class HpDecreaseEffect : HealthEffect
{
    public override EffectKind Kind => EffectKind.Damage;

    protected override void ApplyTo(HealthCharacteristic health)
    {
        var excess = Math.Max(health.Health - health.MaxHealth, 0);
        var hit = new HitInfo(HitType.Normal, excess * Multiplier, null, new HitInfoProjectile(nameof(HpDecreaseEffect)));
        health.RemoveHealth(excess, HitType.Normal, hit);
    }
}
