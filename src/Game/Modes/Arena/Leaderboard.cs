namespace Embermoor.Modes.Arena;

/// <summary>The positions of all rivals and the player, sorted by rating, highest first.</summary>
/// <param name="PlayerIndex">From 0.</param>
public sealed record Leaderboard(IReadOnlyList<LeaderboardPosition> Positions, int PlayerIndex)
{
    /// <summary>
    /// The indices to show in a number of rows: the top of the list and, if the player isn't among it, the positions around him below a
    /// separator.
    /// </summary>
    public IEnumerable<int> GetVisibleIndices(int rowCount, int rowsAboveSeparator)
    {
        if (PlayerIndex < rowCount)
            return Enumerable.Range(0, Math.Min(rowCount, Positions.Count));

        var below = rowCount - rowsAboveSeparator;
        var first = Math.Min(PlayerIndex - below / 2, Positions.Count - below);
        return Enumerable.Range(0, rowsAboveSeparator).Concat(Enumerable.Range(first, below));
    }
}
