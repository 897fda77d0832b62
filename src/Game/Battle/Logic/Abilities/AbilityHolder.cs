namespace Embermoor.Battle.Logic.Abilities;

/// <summary>The source that offers or gives an ability to the hero.</summary>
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
