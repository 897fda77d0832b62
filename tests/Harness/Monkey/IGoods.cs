namespace Harness.Monkey;

/// <summary>
/// What a feature sells or pays. Whatever count rises with a payment must still be there after the game was killed, unless the payment is
/// undone as well or the player has used the thing up. What was owned for a minute must be there in any case, and no count may rise by a
/// kill.
/// </summary>
public interface IGoods
{
    /// <summary>How much the player owns of each thing, by a name that a restart doesn't change. Called several times a second.</summary>
    IEnumerable<(string Name, long Amount)> Count(GameCore game);

    /// <summary>True for what comes by itself while the game is closed or starts.</summary>
    bool MayRiseAtStart(string name) => false;
}
