using Embermoor.Core.Collections;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Shop.Packs;

public sealed class ChestPackSystem(IEnumerable<ChestPackData> packs, Random random, IItemCatalogue items)
    : PackSystem<string, ChestPackData>(packs.ToDictionary(pack => pack.ID))
{
    public override RewardItems GetReward(ChestPackData data) => Roll(data.Parameters, data.Count, random, items);
    public RewardItems GetGuaranteedReward(ChestPackData data) => Roll(data.GuaranteedRewards, data.Count, random, items);

    internal static RewardItems Roll(IReadOnlyDictionary<string, float> weights, int rolls, Random random, IItemCatalogue items)
    {
        var reward = new RewardItems(items);
        for (var i = 0; i < rolls; i++)
        {
            if (RandomSelectUtils.SelectByWeight(weights, random) is { } id)
                reward.AddReward(id, 1);
        }

        return reward;
    }
}

public sealed class PremiumChestPackSystem(IEnumerable<PremiumChestPackData> packs, Random random, IItemCatalogue items)
    : StorePackSystem<PremiumChestPackData>(packs)
{
    public RewardItems GetReward(PremiumChestPackData data, int multiplier) =>
        ChestPackSystem.Roll(data.Parameters, multiplier * data.Count, random, items);

    public RewardItems GetGuaranteedReward(PremiumChestPackData data, int multiplier) =>
        ChestPackSystem.Roll(data.GuaranteedRewards, multiplier * data.Count, random, items);
}
