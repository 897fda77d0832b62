using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>What would be different about the hero, to show the player what a choice or a purchase brings.</summary>
/// <param name="Weapon">The weapon that he would wear. He needn't own it.</param>
/// <param name="HeroId">The hero who would take his place.</param>
/// <param name="MoreDamage">What would be added to his damage.</param>
/// <param name="MoreSpeed">What would be added to his shots in a hundred seconds.</param>
public sealed record HeroChange(EquipmentState? Weapon = null, string? HeroId = null, float MoreDamage = 0, float MoreSpeed = 0);
