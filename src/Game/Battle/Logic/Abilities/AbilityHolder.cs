namespace Embermoor.Battle.Logic.Abilities;

/// <summary>Where an ability comes from, such as a level-up or a visitor. Despite the name, this is not who holds the ability.</summary>
public enum AbilityHolder
{
    LevelUp,
    Angel,
    Demon,
    Cheat,
    Engineer,

    /// <summary>A skill of a worn amulet or trophy, while it is switched on.</summary>
    Equipment,

    /// <summary>The hero's own ability. The player selects neither this nor a prize of the <see cref="FortuneTeller"/>.</summary>
    Character,
    FortuneTeller,
}
