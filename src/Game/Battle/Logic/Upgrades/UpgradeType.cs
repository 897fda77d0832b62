namespace Embermoor.Battle.Logic.Upgrades;

/// <summary>
/// The hero's stats that can be bought. Backpack is how many souls he can carry; HealthBonus and DamageBonus are factors on his health and
/// damage. The numbers never change, because definitions and saves may contain them.
/// </summary>
public enum UpgradeType
{
    Attack, Health, Backpack, AttackSpeed, CriticalChance, AttackRange, CriticalPercentDamage, HealthRegeneration,
    HealthBonus = 50, DamageReduce, Dodge, DamageBonus, HeadShot, MoveSpeed,
}

/// <summary>
/// The people of the settlement who sell stats: Engineer is the armourer, DarkEngineer the marksman and DemonFirst the sentry. The others
/// aren't used.
/// </summary>
public enum UpgradeStatsSource { None, Engineer, DarkEngineer, DemonFirst, DemonSecond, DemonThird }
