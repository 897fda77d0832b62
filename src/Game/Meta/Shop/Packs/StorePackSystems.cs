/*
 * Turns the definitions of coin packs, offers and subscriptions into the rewards that they give.
 * Each class hands its definitions to StorePackSystem and overrides GetReward, which only builds a
 * RewardItems; granting it is up to the caller.
 */
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Shop.Packs;

public sealed class CoinPackSystem(IEnumerable<CoinPackData> packs) : StorePackSystem<CoinPackData>(packs)
{
    public override RewardItems GetReward(CoinPackData data) => GetReward(data, extra: 0);

    /// <summary>The gold of a pack with an extra amount on top. A pack without gold of its own gives no extra either.</summary>
    public RewardItems GetReward(CoinPackData data, long extra)
    {
        var reward = new RewardItems();
        // With an extra of 50, a pack of 100 gives 150, but a pack of 0 gives 0 rather than 50.
        reward.AddHardCurrency(data.CoinReward == 0 ? 0 : data.CoinReward + extra);
        return reward;
    }
}

public sealed class OfferPackSystem(
    IEnumerable<OfferPackData> packs, IItemCatalogue items, IReadOnlyCollection<string> heroIds, IReadOnlyCollection<string> skinIds)
    : StorePackSystem<OfferPackData>(packs)
{
    public override RewardItems GetReward(OfferPackData data) => RewardItems.CreateRewardItems(items, data.Parameters, heroIds, skinIds);
}

public sealed class SubscriptionSystem(IEnumerable<SubscriptionData> plans, Dictionary<string, int> instantReward, IItemCatalogue items)
    : StorePackSystem<SubscriptionData>(plans)
{
    /// <summary>
    /// The plan itself isn't read, so all plans give the same instant reward.
    /// </summary>
    public override RewardItems GetReward(SubscriptionData data) => RewardItems.CreateRewardItems(items, instantReward);
}
