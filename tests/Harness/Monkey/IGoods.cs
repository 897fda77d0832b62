namespace Harness.Monkey;

/// <summary>
/// What a feature sells. Whatever count rises with a payment must still be there after the game was killed, unless the payment is
/// undone as well or the player has used the thing up.
/// </summary>
public interface IGoods
{
    /// <summary>How much the player owns of each thing, by a name that a restart doesn't change. Called several times a second.</summary>
    IEnumerable<(string Name, long Amount)> Count(GameCore game);
}
