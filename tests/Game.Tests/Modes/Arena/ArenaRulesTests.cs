using Embermoor.Meta.Economy;
using Embermoor.Modes.Arena;

namespace Game.Tests.Modes.Arena;

public sealed class ArenaRulesTests
{
    [Fact]
    public void The_rating_stops_at_zero_while_the_rivals_still_weaken()
    {
        using var core = new HeadlessCore();
        var arena = core.Get<FakeMultiplayerManager>();
        arena.PlayerWin();
        arena.PlayerLost();
        arena.PlayerLost();

        Assert.Equal((0, 0), (arena.PlayerRating, arena.RatingAtStake));
        var (win, loss) = (arena.CommonData.WinRateBalanceCoefficient, arena.CommonData.LoseRateBalanceCoefficient);
        Assert.Equal(win * loss * loss, arena.WinRateBalanceCoefficient, 0.0001f);
    }

    [Fact]
    public void Each_reward_is_taken_once_also_when_the_game_is_killed()
    {
        using var core = new HeadlessCore();
        var arena = core.Get<FakeMultiplayerManager>();
        var gold = Gold();
        Assert.False(arena.TryGetReward());
        arena.PlayerRating = 250;
        Assert.Equal((true, true, false), (arena.TryGetReward(), arena.TryGetReward(), arena.TryGetReward()));

        core.Reopen();
        Assert.Equal((300, gold + 40), (core.Get<FakeMultiplayerManager>().NextRewardRequirement, Gold()));

        long Gold() => core.Get<CurrencyManager>().GetCurrencyAmount(CurrencyType.Hard);
    }

    [Theory]
    [InlineData(9, 0)]
    [InlineData(10, 1)]
    [InlineData(100 * 24 * 60, 8)]
    public void Rivals_drift_by_the_steps_of_the_longest_wait_that_has_passed(int minutes, int steps)
    {
        using var core = new HeadlessCore();
        var board = core.Get<FakeLeaderboardManager>();
        var (best, worst) = (board.GetDescendingSortedPositions()[0], board.GetDescendingSortedPositions()[^1]);
        (best.WinRate, worst.WinRate) = (1, 0);

        core.Pass(TimeSpan.FromMinutes(minutes));
        board.TryUpdateLeaderboard();
        board.TryUpdateLeaderboard();

        Assert.Equal((1500 + 25 * steps, 0), (best.Rating, worst.Rating));
    }

    [Fact]
    public void Rivals_stay_within_reach_for_years_also_in_the_save_of_an_earlier_version()
    {
        using var core = new HeadlessCore();
        core.Get<FakeLeaderboardManager>().GetDescendingSortedPositions().ForEach(rival => rival.WinRate = 0.58f);
        core.SaveAndReopen();
        var board = core.Get<FakeLeaderboardManager>();
        for (var day = 0; day < 3 * 365; day++)
        {
            core.Pass(TimeSpan.FromDays(1));
            board.TryUpdateLeaderboard();
        }

        Assert.InRange(board.GetDescendingSortedPositions()[9].Rating, 200, 1000);
    }

    [Fact]
    public void The_player_stands_above_rivals_of_his_own_rating()
    {
        using var core = new HeadlessCore();
        var rivals = core.Get<FakeLeaderboardManager>();
        var board = rivals.GetLeaderboard(playerRating: 1500);

        Assert.Equal((0, 1500), (board.PlayerIndex, board.Positions[1].Rating));
        Assert.Equal(rivals.PlayerNickname, rivals.GetNicknameByHash(board.Positions[0].NicknameHash));
        Assert.Equal(1, rivals.GetLeaderboard(playerRating: 1499).PlayerIndex);
    }

    [Theory]
    [InlineData(31, 9, "0 1 2 3 4 5 6 7 8 9")]
    [InlineData(31, 20, "0 1 2 3 4 5 6 19 20 21")]
    [InlineData(31, 30, "0 1 2 3 4 5 6 28 29 30")]
    [InlineData(4, 3, "0 1 2 3")]
    public void Ten_rows_show_the_top_and_the_players_neighbours(int count, int playerIndex, string expected)
    {
        var board = new Leaderboard(new LeaderboardPosition[count], playerIndex);

        Assert.Equal(expected, string.Join(' ', board.GetVisibleIndices(rowCount: 10, rowsAboveSeparator: 7)));
    }
}
