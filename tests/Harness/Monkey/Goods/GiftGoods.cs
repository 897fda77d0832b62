using Embermoor.Meta.DailyRewards;

namespace Harness.Monkey.Goods;

/// <summary>The days that the gift calendars have paid. The weekly one begins anew each week, so a later week counts as more.</summary>
internal sealed class GiftGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game)
    {
        yield return ("days of the first gifts", game.DailyRewardsStartManager.GetNextAvailableDayNumber());
        var weekly = game.DailyRewardsRegularManager;
        if (!weekly.IsRunning)
            yield break;

        var reset = (Time.WallClock + weekly.GetLeftTimeToReset() - DateTimeOffset.UnixEpoch).Days;
        yield return ("days of the weekly gifts", reset * (DailyRewardsRegularManager.DaysInWeek + 1) + weekly.GetNextAvailableDayNumber());
    }
}
