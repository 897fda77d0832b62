namespace Harness.Monkey.Goods;

/// <summary>What is in an offer is counted with the inventory and the wallet.</summary>
internal sealed class OfferGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game) =>
    [
        ("subscription", game.SubscriptionStateManager.HasSubscription ? 1 : 0),
        ("offers sold out", game.OfferManager.Configs.Count(offer => game.OfferManager.IsSoldOut(offer.ID))),
    ];
}
