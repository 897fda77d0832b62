using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Core.Startup;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Talents;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>What the hero brings to a run: all lasting progress, turned into numbers. Everything is worked out anew at each read.</summary>
public sealed class CharacteristicsManager(
    IStateProvider state, ILog log, EventManager eventManager, EquipmentManager equipment, HeroesManager heroes, TalentManager talents,
    UpgradeStatsManager upgrades, ConsumablesStateManager consumables)
    : Manager(state, log, eventManager), IHeroStats
{
    public float DamageBase => GetHeroDamage(heroes.CurrentHero);
    public float HpBase => GetHeroHpBase(heroes.CurrentHero);

    /// <summary>Seconds between two shots.</summary>
    public float AttackSpeed => GetHeroAttackSpeed();

    public float CritChance =>
        (heroes.GetStatValue(Stat.CritChance) + Bought(UpgradeType.CriticalChance) + talents.CriticalChance)
        * Boost(ConsumableType.CriticalChance);

    public float CritMultiplier =>
        (GetStatValue(Stat.CritMultiplier) + Bought(UpgradeType.CriticalPercentDamage)) * Boost(ConsumableType.CriticalMultiplier);

    public float HeadshotChance => Bought(UpgradeType.HeadShot) * Boost(ConsumableType.HeadshotChance);
    public float DodgeChance => (GetStatValue(Stat.Dodge) + Bought(UpgradeType.Dodge)) * Boost(ConsumableType.DodgeChance);
    public float MoveSpeed => (GetStatValue(Stat.MoveSpeed) + Bought(UpgradeType.MoveSpeed)) * Boost(ConsumableType.MoveSpeed);
    public float AttackRange =>
        (equipment.AttackRange + Bought(UpgradeType.AttackRange) + talents.Range) * Boost(ConsumableType.AttackRange);
    public float HealthRegenerationPerSec => Bought(UpgradeType.HealthRegeneration) * Boost(ConsumableType.HealthRegeneration);
    public float DamageBlock => Bought(UpgradeType.DamageReduce) * Boost(ConsumableType.DamageBlock);
    public float Vampirism => talents.Vampirism * Boost(ConsumableType.Vampirism);
    public float PercentRegeneration => talents.PercentRegeneration;
    public float HealMultiplier => heroes.GetRawStatValue(heroes.CurrentHero, Stat.HealingEffect);
    public float HealingEffectBonusTalent => talents.HealingEffect + GetStatValue(Stat.HealingEffect);
    public float CrystalsBattle => equipment.GetStatValue(Stat.CrystalsBattle);

    public float DamageResistance => GetStatValue(Stat.DamageResistance);
    public float ProjectileDamageResistance => GetStatValue(Stat.ProjectileResistance);
    public float ProjectileResistanceBonus => GetStatValue(Stat.ProjectileResistanceBonus);
    public float CollisionResistEquipment => GetStatValue(Stat.CollisionResistance);
    public int CollisionResistanceTalent => (int)talents.CollisionResistance + (int)GetStatValue(Stat.CollisionResistance);
    public int InspireTalent => (int)talents.Inspire;

    public float ItemDamageModifier => equipment.ItemDamageModifier;
    public float KnockBackDistance => equipment.KnockBackDistance;
    public bool IsReturnableWeapon => equipment.IsReturnableWeapon;
    public WeaponType WeaponType => equipment.GetWeaponType();
    public string WeaponId => equipment.GetWeapon().ID;

    public float GetHeroDamage(string heroId)
    {
        var sum = heroes.GetHeroAttack(heroId) + talents.Damage + equipment.ItemDamage + Bought(UpgradeType.Attack);
        return sum * equipment.ItemDamageBonus * Boost(ConsumableType.Attack);
    }

    public float GetHeroHpBase(string heroId)
    {
        var sum = heroes.GetHeroHp(heroId) + talents.MaxHealth + equipment.ItemHp + Bought(UpgradeType.Health);
        return sum * equipment.ItemHpBonus * Boost(ConsumableType.Health);
    }

    /// <summary>Seconds between two shots.</summary>
    public float GetHeroAttackSpeed()
    {
        var weapon = equipment.AttackSpeedModifier;
        var speed = 100 * equipment.AttackSpeedBonus + weapon + talents.AttackSpeed + GetHeroAttackSpeedPercent();
        return 100 / speed * weapon / Boost(ConsumableType.AttackSpeed);
    }

    /// <summary>Shots in a hundred seconds, without the weapon.</summary>
    public float GetHeroAttackSpeedPercent() => Bought(UpgradeType.AttackSpeed) + 100 / heroes.GetStatValue(Stat.AttackSpeed);

    public float GetStatValue(Stat stat) => equipment.GetStatValue(stat) + heroes.GetStatValue(stat);

    /// <summary>What equipment and the hero's growth add to a total.</summary>
    public float GetStatValueBonus(Stat kind, float damageTotal) =>
        equipment.GetStatValue(kind) + heroes.GetStatValue(kind, damageTotal) - damageTotal;

    private float Bought(UpgradeType type) => upgrades.GetSumOfValueByType(type);
    private float Boost(ConsumableType type) => consumables.GetConsumableInUseMultiplier(1, type);
}
