using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>Lightning that hits its receiver at once and jumps to enemies nearby.</summary>
public sealed class BoltEffect : MultipliedActiveEffect
{
    /// <summary>How often it can strike an enemy who stands alone. While its flash is seen, no other lightning strikes him.</summary>
    public const float MostPerSecond = 3;

    private HitInfo _hit;

    public override ActiveEffectKind Kind => ActiveEffectKind.Bolt;
    public override string Id => "bolt";

    public override void Apply(IEffectReceiver receiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damage)
    {
        if (receiver is not IProjectileDamageReceiver target || !receiver.CanApply(Kind))
            return;

        _hit = CreateHit(HitType.Bolt, GetDamage(applier, damage), applier);
        Register(receiver);
        target.Hit(_hit);
    }

    /// <summary>Hits another target with the same damage.</summary>
    public void Invoke(IProjectileDamageReceiver? additionalReceiver) => additionalReceiver?.Hit(_hit);
}
