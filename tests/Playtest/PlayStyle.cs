namespace Playtest;

internal enum PlayStyle
{
    /// <summary>Dodges, and uses the ultimate.</summary>
    Careful,

    /// <summary>Walks to the nearest enemy, stands, and never dodges.</summary>
    Newcomer,

    /// <summary>Presses things at random and kills the game, to find faults.</summary>
    Monkey,
}
