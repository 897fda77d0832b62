using Embermoor.Battle.Logic.Characteristics;

namespace Embermoor.Battle.Logic.Effects;

public sealed class ExtraLifeEffect : Effect
{
    public override EffectKind Kind => EffectKind.ExtraLife;

    public override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is IHealthCharacteristicHolder holder)
            holder.HealthCharacteristic.LifesCount++;
    }
}
