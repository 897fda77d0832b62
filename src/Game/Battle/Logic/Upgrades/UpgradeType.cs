namespace Embermoor.Battle.Logic.Upgrades;

/// <summary>The hero's stats that can be bought. The numbers never change, because definitions and saves may contain them.</summary>
public enum UpgradeType
{
    Attack, Health, Backpack, AttackSpeed, CriticalChance, AttackRange, CriticalPercentDamage, HealthRegeneration,
    HealthBonus = 50, DamageReduce, Dodge, DamageBonus, HeadShot, MoveSpeed,
}

/// <summary>The characters who sell stats.</summary>
public enum UpgradeStatsSource { None, Engineer, DarkEngineer, DemonFirst, DemonSecond, DemonThird }
