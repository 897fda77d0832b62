using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>
/// The damage and speed of a fighter's projectiles. Enemies use this class itself, the hero and his pets use derived ones.
/// </summary>
public class BaseProjectileDamageCharacteristic(float baseDamage)
{
    /// <summary>The damage without the effects of abilities.</summary>
    public float BaseDamage { get; set; } = baseDamage;
    public float CurrentDamage { get; set; } = baseDamage;
    public virtual float DamageBonus => 1;

    /// <summary>Factor on the speed of projectiles. Status effects lower it.</summary>
    public float SpeedMultiplier { get; set; } = 1;

    public virtual HitInfo GetHit(IProjectileDamageReceiver receiver, HitInfoProjectile projectile) =>
        new(HitType.Normal, MathF.Truncate(BaseDamage), null, projectile);
}

public sealed class PetProjectileDamageCharacteristic(float baseDamage, float critChance, float critMultiplier, Random random)
    : BaseProjectileDamageCharacteristic(baseDamage)
{
    public float CritChance => critChance;
    public float CritMultiplier => critMultiplier;

    public override HitInfo GetHit(IProjectileDamageReceiver receiver, HitInfoProjectile projectile) =>
        critChance != 0 && random.NextDouble() <= critChance
            ? new HitInfo(HitType.Crit, critMultiplier * CurrentDamage)
            : new HitInfo(HitType.Normal, CurrentDamage);
}
