using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Engine;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>Lightning that hits its receiver at once and jumps to enemies nearby.</summary>
public sealed class BoltEffect : MultipliedActiveEffect
{
    /// <summary>How often it can strike an enemy who stands alone. While its flash is seen, no other lightning strikes him.</summary>
    public const float MostPerSecond = 3;

    /// <summary>Seconds within which the shots of a volley arrive. All of them together call one bolt.</summary>
    private const double Volley = 0.2;

    private HitInfo _hit;
    private double _struckAt;
    private Action? _next;

    public override ActiveEffectKind Kind => ActiveEffectKind.Bolt;
    public override string Id => "bolt";

    public override void Apply(IEffectReceiver receiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damage)
    {
        if (receiver is not IProjectileDamageReceiver target)
            return;

        if (!receiver.CanApply(Kind))
        {
            ((receiver as Character)?.FindEffect(Kind) as BoltEffect)?.Expect(this, receiver, applier, damage);
            return;
        }

        _struckAt = Clock.Game.Seconds;
        _hit = CreateHit(HitType.Bolt, GetDamage(applier, damage), applier);
        Register(receiver);
        target.Hit(_hit);
    }

    /// <summary>Hits another target with the same damage.</summary>
    public void Invoke(IProjectileDamageReceiver? additionalReceiver) => additionalReceiver?.Hit(_hit);

    /// <summary>
    /// Called when this bolt is over. The next one follows at once if a shot has called it meanwhile, or whoever shoots faster than bolts
    /// end would have fewer of them.
    /// </summary>
    public void StrikeAgain() => _next?.Invoke();

    private void Expect(BoltEffect next, IEffectReceiver receiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damage)
    {
        if (Clock.Game.Seconds - _struckAt > Volley)
            _next = () => next.Apply(receiver, applier, damage);
    }
}
