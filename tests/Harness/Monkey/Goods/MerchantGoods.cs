namespace Harness.Monkey.Goods;

internal sealed class MerchantGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game) =>
        from merchant in game.DefsManager.CommonData.ShopSpawnsCommon
        select (merchant.ShopSpawnType, game.ShopSpawnsManager.GetShopSpawnStateByType(merchant.ShopSpawnType).IsBought ? 1L : 0);
}
