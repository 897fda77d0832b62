namespace Embermoor.Meta.Talents;

public enum TalentType
{
    Strength, Power, Recover, IronBulwark, Agile, Inspire, EnhanceEquipment, TimeReward, Glory, Range, Vampirism, Regeneration,
    CriticalChance,
}
