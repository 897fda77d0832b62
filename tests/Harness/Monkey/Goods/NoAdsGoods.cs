
namespace Harness.Monkey.Goods;

internal sealed class NoAdsGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game) =>
        [("no intermissions", game.NoAdsManager.IsBoughtInApp() ? 1 : 0)];
}
