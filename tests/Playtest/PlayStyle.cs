namespace Playtest;

internal enum PlayStyle
{
    /// <summary>Dodges, and uses the ultimate.</summary>
    Careful,

    /// <summary>Walks to the nearest enemy, stands, never dodges, and opens only what the tutorial and the quest panel point at.</summary>
    Newcomer,

    /// <summary>Presses things at random and kills the game, to find faults.</summary>
    Monkey,
}
