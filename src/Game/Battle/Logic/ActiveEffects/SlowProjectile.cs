using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Enemies;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>Slows the shots of its receiver. Each further one slows them once more.</summary>
public sealed class SlowProjectile : MultipliedActiveEffect
{
    private float _multiplierBoss;
    private float _finalMultiplier;

    public override ActiveEffectKind Kind => ActiveEffectKind.SlowProjectile;
    public override string Id => "slow_projectile";

    /// <summary>Factor on the speed of the receiver's projectiles.</summary>
    public override float Multiplier => _finalMultiplier;

    public BaseProjectileDamageCharacteristic? ProjectileDamageCharacteristic { get; private set; }

    public override void Apply(IEffectReceiver receiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damage)
    {
        if (receiver is not ICharacter character)
            return;

        ProjectileDamageCharacteristic = character.BaseProjectileCharacteristic;
        _finalMultiplier = applier is IEnemyResistible enemy
            ? enemy.GetResistValue(Kind)
            : MathF.Round(Strengthen(character.IsBoss ? _multiplierBoss : base.Multiplier, applier), 2);

        // A speed of 0 could never be restored by a division.
        if (_finalMultiplier > 0)
            Register(receiver, isStackable: true);
    }

    protected override void Read(ActiveEffectData data)
    {
        base.Read(data);
        _multiplierBoss = data.GetFloatParam("multiplier_boss");
    }
}
