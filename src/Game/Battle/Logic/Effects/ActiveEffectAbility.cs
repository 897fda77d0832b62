using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characteristics;

namespace Embermoor.Battle.Logic.Effects;

public enum ActiveEffectContainerKind { Circle, Swords }

/// <summary>
/// Lets orbs or blades circle the fighter, which hurt the enemies that they touch. Despite the name, this is no status effect.
/// </summary>
public sealed class ActiveEffectAbility : Effect
{
    private float _multiplier;

    public override EffectKind Kind => EffectKind.Activator;
    public ActiveEffectContainerKind ActiveEffectContainerKind { get; private set; }

    /// <summary>Id of the status effect that an enemy gets from a touch, such as "fire".</summary>
    public string ActiveEffectKind { get; private set; } = "";

    /// <summary>Deals the damage of a touch. Null on a pet, whose orbs and blades are only decoration.</summary>
    public ActiveEffectContainer Container { get; private set; } = null!;

    public override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is not IActiveEffectsCharacteristicHolder { ActiveEffectCharacteristic: var blades })
            return;

        if (character is IProjectileDamageCharacteristicHolder { ProjectileDamageCharacteristic: var damage })
            Container = new ActiveEffectContainer(damage, _multiplier, AbilityId);

        blades.AddEffect(this);
    }

    public override void RemoveFrom(ICharacteristicHolder character)
    {
        if (character is IActiveEffectsCharacteristicHolder holder)
            holder.ActiveEffectCharacteristic.RemoveEffect(this);
    }

    protected override void Read(AbilityEffectData data)
    {
        _multiplier = data.GetFloatParam("multiplier", 1);
        ActiveEffectKind = data.GetStringParam("effect_type");
        ActiveEffectContainerKind = Enum.Parse<ActiveEffectContainerKind>(data.GetStringParam("effect_container"));
    }
}
