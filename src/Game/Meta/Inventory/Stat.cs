namespace Embermoor.Meta.Inventory;

/// <summary>
/// A stat of the hero or his pets that equipment, talents and heroes can change. AirbornDamage, RangedDamage, GroundDamage and MeleeDamage
/// count only against enemies of that kind. Definitions can also contain the number of a member, so the order has to stay.
/// </summary>
public enum Stat
{
    HP, DamageResistance, CollisionResistance, Dodge, ProjectileResistance, HealingEffect,
    AirbornDamage, RangedDamage, GroundDamage, MeleeDamage, AttackSpeedBonus, HPBonus, CritChance, CritMultiplier,
    Damage, DamageBonus, CrystalsBattle, PetDamage, PetAttackSpeed, PetCritChance, PetLeaderDamage, AttackSpeed,
    AirbornDamageBonus, RangedDamageBonus, GroundDamageBonus, MeleeDamageBonus, ProjectileResistanceBonus,
    HealthRegeneration, MoveSpeed, Quest, Card, None,
}
