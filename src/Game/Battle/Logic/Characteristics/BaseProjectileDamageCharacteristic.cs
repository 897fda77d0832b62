using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>What a fighter's shots do. This plain form is the enemies'.</summary>
public class BaseProjectileDamageCharacteristic(float baseDamage)
{
    /// <summary>Before abilities.</summary>
    public float BaseDamage { get; set; } = baseDamage;
    public float CurrentDamage { get; set; } = baseDamage;
    public virtual float DamageBonus => 1;

    /// <summary>On the flight of its projectiles. Status effects slow them.</summary>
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
