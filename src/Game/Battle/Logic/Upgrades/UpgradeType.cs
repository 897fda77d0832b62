namespace Embermoor.Battle.Logic.Upgrades;

/// <summary>What of the hero can be bought. Definitions and saves carry the numbers.</summary>
public enum UpgradeType
{
    Attack, Health, Backpack, AttackSpeed, CriticalChance, AttackRange, CriticalPercentDamage, HealthRegeneration,
    HealthBonus = 50, DamageReduce, Dodge, DamageBonus, HeadShot, MoveSpeed,
}

/// <summary>Who sells them.</summary>
public enum UpgradeStatsSource { None, Engineer, DarkEngineer, DemonFirst, DemonSecond, DemonThird }
