using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>What would be different about the hero, to show the player what a choice or a purchase brings.</summary>
/// <param name="Weapon">The weapon that he would wear. He needn't own it.</param>
/// <param name="HeroId">The hero who would take his place.</param>
/// <param name="MoreDamage">What would be added to his damage.</param>
/// <param name="MoreHealth">What would be added to his health.</param>
/// <param name="MoreSpeed">What would be added to his shots in a hundred seconds.</param>
/// <param name="MoreCritChance">What would be added to his chance of critical hits, before potions.</param>
/// <param name="MoreCritDamage">What would be added to the factor of critical hits, before potions.</param>
public sealed record HeroChange(
    EquipmentState? Weapon = null, string? HeroId = null, float MoreDamage = 0, float MoreHealth = 0, float MoreSpeed = 0,
    float MoreCritChance = 0, float MoreCritDamage = 0);
