using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>Lets the hero shoot faster for a while each time that a chapter has been loaded.</summary>
public sealed class AttackSpeedOnStart : MultipliedActiveEffect
{
    private float _finalMultiplier;

    public override ActiveEffectKind Kind => ActiveEffectKind.AttackSpeedOnStart;
    public override string Id => "item_crossbow_weapon_epic";

    /// <summary>Factor on the time between shots.</summary>
    public override float Multiplier => _finalMultiplier;

    /// <summary>Seconds for which the shots are faster after a chapter has been loaded.</summary>
    public float Duration { get; private set; }

    /// <summary>
    /// The characteristic of the receiver whose <see cref="ProjectileDamageCharacteristic.AttackSpeedFactor"/> the boost changes.
    /// </summary>
    public ProjectileDamageCharacteristic? ProjectileDamage { get; private set; }

    public override void Apply(IEffectReceiver receiver, IEffectApplier? applier, BaseProjectileDamageCharacteristic damage)
    {
        _finalMultiplier = MathF.Round(Strengthen(base.Multiplier, applier), 2);
        if (_finalMultiplier <= 0 || receiver is not ICharacter || receiver is not IProjectileDamageCharacteristicHolder holder)
            return;

        ProjectileDamage = holder.ProjectileDamageCharacteristic;
        Register(receiver);
    }

    protected override void Read(ActiveEffectData data)
    {
        base.Read(data);
        Duration = data.GetFloatParam("duration");
    }
}
