using Embermoor.Meta.Shop;

namespace Harness.Monkey.Goods;

/// <summary>What comes out of chests and boxes is counted with the inventory.</summary>
internal sealed class ShopGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game) =>
    [
        ("purchases in the store", game.ShopManager.TotalPurchasesCount),
        .. Enum.GetValues<ChestKeyType>().Select(key => ($"{key} keys", (long)game.ShopManager.GetChestKeyAmount(key))),
    ];
}
