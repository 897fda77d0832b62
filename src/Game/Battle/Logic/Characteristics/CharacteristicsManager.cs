using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Core.Startup;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Talents;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>
/// The hero's stats before abilities: the sum of hero level, equipment, talents, bought upgrades and potions. Calculated at each read.
/// </summary>
public sealed class CharacteristicsManager(
    IStateProvider state, ILog log, EventManager eventManager, EquipmentManager equipment, HeroesManager heroes, TalentManager talents,
    UpgradeStatsManager upgrades, ConsumablesStateManager consumables)
    : Manager(state, log, eventManager), IHeroStats
{
    /// <summary>Counts in the hero's stats while it is tried out.</summary>
    internal HeroChange? Change { get; set; }

    public float DamageBase => GetHeroDamage(HeroId) + (Change?.MoreDamage ?? 0);
    public float HpBase => GetHeroHpBase(HeroId) + (Change?.MoreHealth ?? 0);

    /// <summary>Seconds between two shots.</summary>
    public float AttackSpeed => GetHeroAttackSpeed();

    public float CritChance =>
        (heroes.GetStatValue(HeroId, Stat.CritChance) + Bought(UpgradeType.CriticalChance) + talents.CriticalChance
            + (Change?.MoreCritChance ?? 0))
        * Boost(ConsumableType.CriticalChance);

    public float CritMultiplier =>
        (equipment.GetStatValue(Stat.CritMultiplier) + heroes.GetStatValue(HeroId, Stat.CritMultiplier)
            + Bought(UpgradeType.CriticalPercentDamage) + (Change?.MoreCritDamage ?? 0))
        * Boost(ConsumableType.CriticalMultiplier);

    public float HeadshotChance => Bought(UpgradeType.HeadShot) * Boost(ConsumableType.HeadshotChance);
    public float DodgeChance => (GetStatValue(Stat.Dodge) + Bought(UpgradeType.Dodge)) * Boost(ConsumableType.DodgeChance);
    public float MoveSpeed => (GetStatValue(Stat.MoveSpeed) + Bought(UpgradeType.MoveSpeed)) * Boost(ConsumableType.MoveSpeed);
    public float AttackRange => Extend(equipment.AttackRange);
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

    public float GetHeroDamage(string heroId) => GetHeroDamage(heroId, equipment.ItemDamage);

    public float GetHeroHpBase(string heroId)
    {
        var sum = heroes.GetHeroHp(heroId) + talents.MaxHealth + equipment.ItemHp + Bought(UpgradeType.Health);
        return sum * HpFactor;
    }

    /// <summary>What the hero's next level adds to his damage; null when there is none or he isn't owned.</summary>
    public float? GetNextHeroDamage(string heroId) =>
        heroes.TryGetNextHeroAttack(heroId, out var gain) ? (gain + heroes.GetNextEffects(heroId, Stat.Damage)) * DamageFactor : null;

    /// <summary>What the hero's next level adds to his health; null when there is none or he isn't owned.</summary>
    public float? GetNextHeroHp(string heroId) =>
        heroes.TryGetNextHeroHp(heroId, out var gain) ? (gain + heroes.GetNextEffects(heroId, Stat.HP)) * HpFactor : null;

    /// <summary>What a purchase of this size adds to the stat: items and potions raise it like the rest of the stat.</summary>
    public float GetGain(UpgradeType type, float bought) => bought * type switch
    {
        UpgradeType.Attack => DamageFactor,
        UpgradeType.Health => HpFactor,
        UpgradeType.CriticalChance => Boost(ConsumableType.CriticalChance),
        UpgradeType.CriticalPercentDamage => Boost(ConsumableType.CriticalMultiplier),
        UpgradeType.HeadShot => Boost(ConsumableType.HeadshotChance),
        UpgradeType.Dodge => Boost(ConsumableType.DodgeChance),
        UpgradeType.MoveSpeed => Boost(ConsumableType.MoveSpeed),
        UpgradeType.AttackRange => Boost(ConsumableType.AttackRange),
        UpgradeType.HealthRegeneration => Boost(ConsumableType.HealthRegeneration),
        UpgradeType.DamageReduce => Boost(ConsumableType.DamageBlock),
        _ => 1,
    };

    /// <summary>The damage of the current hero's hit, without abilities, if he wore this piece instead of others.</summary>
    public float GetHitDamage(EquipmentData item, int level, params ReadOnlySpan<EquipmentItemInfo?> replaced)
    {
        var lost = 0f;
        foreach (var worn in replaced)
            lost += worn == null ? 0 : equipment.GetStatValue(worn.Data, Stat.Damage, worn.State.Level);

        var items = equipment.ItemDamage - lost + equipment.GetStatValue(item, Stat.Damage, level);
        var factor = item.Kind == EquipmentType.Weapon ? item.GetFloatParam("dmg_mod") : ItemDamageModifier;
        return GetHeroDamage(heroes.CurrentHero, items) * factor;
    }

    /// <summary>How far the current hero would shoot with this weapon.</summary>
    public float GetAttackRange(EquipmentData weapon) => Extend(weapon.GetFloatParam("attack_range"));

    /// <summary>Seconds between two shots.</summary>
    public float GetHeroAttackSpeed()
    {
        var weapon = equipment.AttackSpeedModifier;
        var hero = GetHeroAttackSpeedPercent(HeroId) + (Change?.MoreSpeed ?? 0);
        var speed = 100 * equipment.AttackSpeedBonus + weapon + talents.AttackSpeed + hero;
        return 100 / speed * weapon / Boost(ConsumableType.AttackSpeed);
    }

    private float Extend(float weaponRange) =>
        (weaponRange + Bought(UpgradeType.AttackRange) + talents.Range) * Boost(ConsumableType.AttackRange);

    /// <summary>Shots in a hundred seconds, without the weapon.</summary>
    public float GetHeroAttackSpeedPercent() => GetHeroAttackSpeedPercent(heroes.CurrentHero);

    public float GetStatValue(Stat stat) => equipment.GetStatValue(stat) + heroes.GetStatValue(stat);

    /// <summary>
    /// How much equipment and the hero's levels add to a stat whose value without them is <paramref name="damageTotal"/>.
    /// </summary>
    public float GetStatValueBonus(Stat kind, float damageTotal) =>
        equipment.GetStatValue(kind) + heroes.GetStatValue(kind, damageTotal) - damageTotal;

    private float GetHeroAttackSpeedPercent(string heroId) =>
        Bought(UpgradeType.AttackSpeed) + 100 / heroes.GetStatValue(heroId, Stat.AttackSpeed);

    private string HeroId => Change?.HeroId ?? heroes.CurrentHero;

    private float DamageFactor => equipment.ItemDamageBonus * Boost(ConsumableType.Attack);
    private float HpFactor => equipment.ItemHpBonus * Boost(ConsumableType.Health);

    private float GetHeroDamage(string heroId, float items) =>
        (heroes.GetHeroAttack(heroId) + talents.Damage + items + Bought(UpgradeType.Attack)) * DamageFactor;

    private float Bought(UpgradeType type) => upgrades.GetSumOfValueByType(type);
    private float Boost(ConsumableType type) => consumables.GetConsumableInUseMultiplier(1, type);
}
