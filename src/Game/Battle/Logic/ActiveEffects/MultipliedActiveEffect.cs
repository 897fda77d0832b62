using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Enemies;

namespace Embermoor.Battle.Logic.ActiveEffects;

/// <summary>A status effect whose strength is a share of its applier's damage, and grows by cards and potions.</summary>
public abstract class MultipliedActiveEffect : ActiveEffect
{
    private float _multiplier;

    public override float Multiplier => _multiplier;

    /// <summary>The ability that it comes from.</summary>
    public string AbilityId { get; set; } = "";

    /// <summary>Shares on top of the own multiplier. Set before the effect is applied.</summary>
    public float TaroBonus { get; set; }

    /// <summary>Added to the own multiplier, and there even without one.</summary>
    public float ConsumableBonus { get; set; }

    protected override void Read(ActiveEffectData data) => _multiplier = MathF.Round(data.GetFloatParam("multiplier"), 3);

    protected float GetDamage(IEffectApplier? applier, BaseProjectileDamageCharacteristic damage)
    {
        var full = damage.CurrentDamage * damage.DamageBonus;

        // An enemy burns others by as much as it resists the fire itself.
        return applier is IEnemyResistible enemy
            ? full * enemy.GetResistValue(Kind)
            : MathF.Round(full * Strengthen(_multiplier, applier), 2);
    }

    /// <summary>Whoever wears items with status effects has the strength of those only.</summary>
    protected float Strengthen(float multiplier, IEffectApplier? applier)
    {
        var own = applier == null || applier.SourceEquipment.Count == 0 || applier.SourceEquipment.ContainsKey(Id) ? multiplier : 0;
        return ConsumableBonus + own + own * TaroBonus;
    }
}
