namespace Embermoor.Meta.Inventory;

/// <summary>The kinds of equipment. Taro is a tarot card, Quest an item that a quest asks for.</summary>
public enum EquipmentType { Weapon, Armor, Ring, Pet, Quest, Taro, Amulet, Trophy, None, AlchemyRecipe }

/// <summary>The slots in which equipment can be worn. Card1 to Card8 are the slots of the tarot deck.</summary>
public enum EquipmentPlace
{
    Armor, Weapon, RingLeft, RingRight, PetLeft, PetRight, Card1, Card2, Card3, Card4, Card5, Card6, Card7, Card8, Amulet, Trophy, None,
}

/// <summary>
/// The kind of weapon, which decides how the hero holds and fires it. A member with Type_2 is a second weapon of the kind, such as the
/// heavy revolvers.
/// </summary>
public enum WeaponType
{
    Dual_Revolvers, Winchester, Automatic_Crossbow, Chakram, Knife, Tesla_Gun, Drum_Shotgun, None,
    Dual_Revolvers_Type_2, Automatic_Crossbow_Type_2, Winchester_Type_2, Chakram_Type_2,
}
