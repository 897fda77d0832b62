using Embermoor.Core.Collections;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Shop.Packs;

public sealed class SpecialPackSystem(IEnumerable<SpecialPack> packs, Random random, IItemCatalogue items)
    : PackSystem<string, SpecialPack>(packs.ToDictionary(pack => pack.Data.ID))
{
    /// <param name="currentBox">The box that must not be drawn again, unless it is the only one.</param>
    public string GetRandomBox(SpecialPack pack, string? currentBox = null)
    {
        var boxes = pack.Boxes.Keys.Where(id => id != currentBox || pack.Boxes.Count == 1).ToList();
        return boxes[random.Next(boxes.Count)];
    }

    /// <summary>Chooses at random what the pack gives with this box: at most one item for each of the box's positions.</summary>
    public RewardItems GetReward(SpecialPack pack, string boxId)
    {
        var reward = new RewardItems(items);
        foreach (var (position, chance) in pack.GetBox(boxId).Positions)
        {
            if (random.NextDouble() <= chance && RandomSelectUtils.SelectByWeight(position.Items, random) is { } item)
                reward.AddReward(item.Item, item.Amount);
        }

        return reward;
    }

    /// <summary>Everything that the pack can give with this box, whatever the chances.</summary>
    public RewardItems GetRewardItems(SpecialPack pack, string boxId) => RewardItems.CreateRewardItems(
        items, pack.GetBox(boxId).AllItems.AggregateBy(item => item.Item, 0, (sum, item) => sum + item.Amount));
}
