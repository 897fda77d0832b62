using Embermoor.Meta.Shop;

namespace Harness.Monkey.Goods;

internal sealed class NoAdsGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game) =>
        [("no intermissions", game.CoreLogicManager.GetManager<NoAdsManager>()!.IsBoughtInApp() ? 1 : 0)];
}
