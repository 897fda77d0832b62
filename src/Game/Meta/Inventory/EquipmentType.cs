namespace Embermoor.Meta.Inventory;

public enum EquipmentType { Weapon, Armor, Ring, Pet, Quest, Taro, Amulet, Trophy, None, AlchemyRecipe }

/// <summary>The slots in which equipment can be worn.</summary>
public enum EquipmentPlace
{
    Armor, Weapon, RingLeft, RingRight, PetLeft, PetRight, Card1, Card2, Card3, Card4, Card5, Card6, Card7, Card8, Amulet, Trophy, None,
}

/// <summary>The kind of weapon, which decides how the hero holds and fires it.</summary>
public enum WeaponType
{
    Dual_Revolvers, Winchester, Automatic_Crossbow, Chakram, Knife, Tesla_Gun, Drum_Shotgun, None,
    Dual_Revolvers_Type_2, Automatic_Crossbow_Type_2, Winchester_Type_2, Chakram_Type_2,
}
