namespace Embermoor.Modes.Arena;

/// <summary>The positions of all rivals and the player, sorted by rating, highest first.</summary>
/// <param name="PlayerIndex">From 0.</param>
public sealed record Leaderboard(IReadOnlyList<LeaderboardPosition> Positions, int PlayerIndex)
{
    /// <summary>
    /// Indices into <see cref="Positions"/> for the rows on the screen: the best positions and, if the player isn't among them, those
    /// around him, which are shown below a separating line.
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
