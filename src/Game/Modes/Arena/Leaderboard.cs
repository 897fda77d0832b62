namespace Embermoor.Modes.Arena;

/// <summary>Everybody, from the highest rating to the lowest.</summary>
/// <param name="PlayerIndex">From 0.</param>
public sealed record Leaderboard(IReadOnlyList<LeaderboardPosition> Positions, int PlayerIndex)
{
    /// <summary>What so many rows show: the top, and below the separator the player's neighbours if he isn't among it.</summary>
    public IEnumerable<int> GetVisibleIndices(int rowCount, int rowsAboveSeparator)
    {
        if (PlayerIndex < rowCount)
            return Enumerable.Range(0, Math.Min(rowCount, Positions.Count));

        var below = rowCount - rowsAboveSeparator;
        var first = Math.Min(PlayerIndex - below / 2, Positions.Count - below);
        return Enumerable.Range(0, rowsAboveSeparator).Concat(Enumerable.Range(first, below));
    }
}
