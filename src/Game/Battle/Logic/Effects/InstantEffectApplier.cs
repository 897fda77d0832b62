using Embermoor.Battle.Logic.Characteristics;

namespace Embermoor.Battle.Logic.Effects;

/// <summary>Puts a status effect on its holder: the hero, or all enemies.</summary>
public sealed class InstantEffectApplier : Effect
{
    private bool _isStackable;

    public override EffectKind Kind => EffectKind.InstantEffectActivator;
    public EffectParams Effect { get; private set; }

    public override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is IAppliedActiveEffectCharacteristicHolder holder)
            holder.AppliedEffectCharacteristic.AddEffect(Effect, _isStackable);
    }

    public override void RemoveFrom(ICharacteristicHolder character)
    {
        if (character is IAppliedActiveEffectCharacteristicHolder holder)
            holder.AppliedEffectCharacteristic.RemoveEffect(Effect);
    }

    protected override void Read(AbilityEffectData data)
    {
        Effect = new EffectParams(AbilityId, data.GetStringParam("effect_type"));
        data.TryGetBoolParam("is_stackable", out _isStackable);
    }
}
