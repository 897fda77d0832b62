namespace Embermoor.Meta.Inventory;

/// <summary>What equipment, talents and heroes can change about a fighter. Definitions and saves carry the numbers.</summary>
public enum Stat
{
    HP, DamageResistance, CollisionResistance, Dodge, ProjectileResistance, HealingEffect,
    AirbornDamage, RangedDamage, GroundDamage, MeleeDamage, AttackSpeedBonus, HPBonus, CritChance, CritMultiplier,
    Damage, DamageBonus, CrystalsBattle, PetDamage, PetAttackSpeed, PetCritChance, PetLeaderDamage, AttackSpeed,
    AirbornDamageBonus, RangedDamageBonus, GroundDamageBonus, MeleeDamageBonus, ProjectileResistanceBonus,
    HealthRegeneration, MoveSpeed, Quest, Card, None,
}
