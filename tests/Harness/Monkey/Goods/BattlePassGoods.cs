namespace Harness.Monkey.Goods;

/// <summary>A season takes its levels and its premium pass along, so a later one counts as more than all of an earlier one.</summary>
internal sealed class BattlePassGoods : IGoods
{
    private const long MoreThanASeasonHolds = 100_000;

    public IEnumerable<(string Name, long Amount)> Count(GameCore game)
    {
        var progress = game.BattlePassManager.Processor;
        var season = progress.GetTimeLeft(default).Days * MoreThanASeasonHolds;
        return [("pass points", season + progress.Experience), ("premium pass", season + (progress.IsPremiumSeason ? 1 : 0))];
    }
}
