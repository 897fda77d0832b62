using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.Effects;

/// <summary>More experience from all loot.</summary>
public sealed class SmartEffect : MultipliedEffect
{
    public override EffectKind Kind => EffectKind.Smart;

    public override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is IExperienceCharacteristicHolder holder)
            holder.ExperienceCharacteristic.SmartLevel += Multiplier;
    }
}

/// <summary>Lets the hero walk through one kind of obstacle, and raises his damage.</summary>
public sealed class IgnoreEnvironmentEffect : MultipliedEffect
{
    private EnvironmentObjectType _obstacle;

    public override EffectKind Kind => EffectKind.EnvironmentEffect;

    public override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is not IEnvironmentalCharacteristicHolder { EnvironmentInteractionCharacteristic: var environment }
            || character is not IProjectileDamageCharacteristicHolder { ProjectileDamageCharacteristic: var damage })
        {
            return;
        }

        environment.Ignore(_obstacle);
        damage.CurrentDamage += damage.BaseDamage * Multiplier;
    }

    protected override void Read(AbilityEffectData data)
    {
        base.Read(data);
        _obstacle = Enum.Parse<EnvironmentObjectType>(data.GetStringParam("obstacle"));
    }
}

/// <summary>Resists one kind of damage; below 0 it is a weakness.</summary>
public sealed class ResistanceEffect : MultipliedEffect
{
    private string _damage = "";

    public override EffectKind Kind => EffectKind.Resistance;

    public override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is IPlayerResistible hero)
            hero.AddResist(_damage, Multiplier);
    }

    protected override void Read(AbilityEffectData data)
    {
        base.Read(data);
        _damage = data.GetStringParam("resisted_effect_type");
    }
}

/// <summary>A tarot card strengthens the status effect of another ability, if the hero holds that one. Applied after all others.</summary>
public sealed class TaroCardBuffEffect : Effect
{
    private string _activator = "";
    private string _compatibleEffect = "";
    private float _multiplier;

    public override EffectKind Kind => EffectKind.EffectBaff;

    public override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is not IBuffCharacteristicHolder { BuffCharacteristic: var buffs })
            return;

        var buff = new BuffEffectParams(AbilityId, _activator, _multiplier, _compatibleEffect);
        if (character is IWeaponCharacteristicHolder { WeaponCharacteristic.Info.ActiveEffects: var carried }
            && carried.Any(effect => effect.AbilityId == _activator))
        {
            buffs.AddEffect(buff);
        }

        if (character is not IActiveEffectsCharacteristicHolder { ActiveEffectCharacteristic: var blades }
            || blades.Effects.FirstOrDefault(blade => blade.AbilityId == _activator) is not { } blade)
        {
            return;
        }

        buffs.AddEffect(buff);
        if (blade.ActiveEffectKind == _compatibleEffect)
            blade.Container.TaroBonus += _multiplier;
    }

    protected override void Read(AbilityEffectData data)
    {
        _activator = data.GetStringParam("activator");
        _compatibleEffect = data.GetStringParam("compatible_effect");
        _multiplier = data.GetFloatParam("multiplier", 1);
    }
}
