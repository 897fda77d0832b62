namespace Embermoor.Meta.Talents;

/// <summary>
/// The talents. Less plain ones: Recover makes hearts heal more, IronBulwark blocks damage by touch, Agile raises the attack speed, Inspire
/// heals at each new level, TimeReward makes the shop's crystal packs larger, and Glory grants one more ability to choose.
/// </summary>
public enum TalentType
{
    Strength, Power, Recover, IronBulwark, Agile, Inspire, EnhanceEquipment, TimeReward, Glory, Range, Vampirism, Regeneration,
    CriticalChance,
}
