using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>The hero's stats without abilities: from his levels, items, talents, bought upgrades and potions.</summary>
public interface IHeroStats
{
    float DamageBase { get; }
    float HpBase { get; }
    float CritChance { get; }
    float CritMultiplier { get; }
    float HeadshotChance { get; }
    float DodgeChance { get; }
    float MoveSpeed { get; }
    float AttackRange { get; }
    float HealthRegenerationPerSec { get; }
    float PercentRegeneration { get; }
    float DamageBlock { get; }

    /// <summary>How much of the damage that the hero deals heals him, in percent.</summary>
    float Vampirism { get; }
    /// <summary>The share by which the hero's own stat raises the healing of hearts.</summary>
    float HealMultiplier { get; }
    float HealingEffectBonusTalent { get; }
    float DamageResistance { get; }
    float ProjectileDamageResistance { get; }
    float ProjectileResistanceBonus { get; }
    float CollisionResistEquipment { get; }
    int CollisionResistanceTalent { get; }
    int InspireTalent { get; }

    /// <summary>Factor of the worn weapon on the damage to enemies.</summary>
    float ItemDamageModifier { get; }
    float KnockBackDistance { get; }
    bool IsReturnableWeapon { get; }
    WeaponType WeaponType { get; }
    string WeaponId { get; }

    /// <summary>Seconds between two shots.</summary>
    float GetHeroAttackSpeed();

    /// <summary>Number of shots in a hundred seconds, which the player sees as his attack speed.</summary>
    float GetHeroAttackSpeedPercent();
    float GetStatValue(Stat stat);
    float GetStatValueBonus(Stat kind, float damageTotal);
}
