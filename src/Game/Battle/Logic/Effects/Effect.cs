using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Core.Balance;

namespace Embermoor.Battle.Logic.Effects;

/// <summary>Definition of one effect of an ability.</summary>
[SheetPageRef("Effect_Abilities")]
public sealed class AbilityEffectData : ParameteredData, IBuildableInstanceData<EffectKind>
{
    [SheetColumnName("Ability ID")] public required string AbilityId { get; init; }
    [SheetColumnName("Effect kind")] public EffectKind Kind { get; init; }

    /// <summary>Not read by the game: <see cref="Kind"/> decides whether the effect acts only once.</summary>
    [SheetColumnName("SingleUse")]
    public bool IsSingleUse { get; init; }
}

/// <summary>One thing that an ability does to its holder.</summary>
public abstract class Effect : IBuildable<EffectKind, Effect, AbilityEffectData>
{
    public abstract EffectKind Kind { get; }
    public string AbilityId { get; private set; } = "";
    public bool IsSingleUse { get; private set; }

    public Effect CreateInstance(AbilityEffectData data)
    {
        var effect = (Effect)MemberwiseClone();
        effect.AbilityId = data.AbilityId;
        effect.IsSingleUse = data.IsSingleUse;
        effect.Read(data);
        return effect;
    }

    public abstract void ApplyTo(ICharacteristicHolder character);

    /// <summary>
    /// Stops a running effect. Effects on the hero's numbers do nothing here, since the numbers are recalculated without them.
    /// </summary>
    public virtual void RemoveFrom(ICharacteristicHolder character) { }

    /// <summary>
    /// Reads the effect's parameters, such as "multiplier", from its definition. Called once, when the effect is created.
    /// </summary>
    protected virtual void Read(AbilityEffectData data) { }
}

/// <summary>Makes the effects of abilities.</summary>
public sealed class EffectBuilder : InstancesBuilder<EffectKind, Effect, AbilityEffectData>;
