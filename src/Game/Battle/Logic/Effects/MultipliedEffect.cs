namespace Embermoor.Battle.Logic.Effects;

/// <summary>An ability's effect that has a strength, which is the "multiplier" in its definition.</summary>
public abstract class MultipliedEffect : Effect
{
    protected float Multiplier { get; private set; }

    protected override void Read(AbilityEffectData data) => Multiplier = data.GetFloatParam("multiplier");
}
