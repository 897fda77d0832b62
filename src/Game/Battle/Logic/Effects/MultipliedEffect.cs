namespace Embermoor.Battle.Logic.Effects;

/// <summary>An effect with a strength.</summary>
public abstract class MultipliedEffect : Effect
{
    protected float Multiplier { get; private set; }

    protected override void Read(AbilityEffectData data) => Multiplier = data.GetFloatParam("multiplier");
}
