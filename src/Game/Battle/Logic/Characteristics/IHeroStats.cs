using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>The hero's numbers as profile, items, talents, bought upgrades and potions make them, before any ability.</summary>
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

    /// <summary>In percent of the damage dealt.</summary>
    float Vampirism { get; }
    /// <summary>The hero's own gift for healing.</summary>
    float HealMultiplier { get; }
    float HealingEffectBonusTalent { get; }
    float DamageResistance { get; }
    float ProjectileDamageResistance { get; }
    float ProjectileResistanceBonus { get; }
    float CollisionResistEquipment { get; }
    int CollisionResistanceTalent { get; }
    int InspireTalent { get; }

    /// <summary>Of the worn weapon, like everything below.</summary>
    float ItemDamageModifier { get; }
    float KnockBackDistance { get; }
    bool IsReturnableWeapon { get; }
    WeaponType WeaponType { get; }
    string WeaponId { get; }

    /// <summary>Seconds between two shots.</summary>
    float GetHeroAttackSpeed();

    /// <summary>For the player to read.</summary>
    float GetHeroAttackSpeedPercent();
    float GetStatValue(Stat stat);
    float GetStatValueBonus(Stat kind, float damageTotal);
}
