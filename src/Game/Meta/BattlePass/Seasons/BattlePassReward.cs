using Embermoor.Core.Balance;
using Embermoor.Core.Collections;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.BattlePass.Seasons;

/// <summary>
/// Disabled: the level isn't reached yet, or the reward needs the premium pass. Undefined: the reward isn't one of the running season.
/// </summary>
public enum BattlePassRewardStatus { Undefined, Disabled, ReadyToTake, Taken }

public interface IBattlePassReward
{
    bool IsFreeReward { get; }
    bool IsPremiumReward { get; }
    bool IsAdditionalReward { get; }

    /// <summary>All possible contents of the reward, one of which the player gets. Each maps reward ids to counts.</summary>
    IEnumerable<IReadOnlyDictionary<string, int>> Outcomes { get; }

    RewardInfo GenerateRewardInfo(IItemCatalogue items);
    BattlePassBaseRewardData? GetData();
}

/// <summary>A reward on the free or the premium track.</summary>
public interface IDefaultBattlePassReward : IBattlePassReward
{
    int Index { get; }
    string? Icon { get; }
    string? NameLocalizationKey { get; }
    string? DescriptionLocalizationKey { get; }
    bool IsMaterial { get; }
    Rarity Rarity { get; }
}

public class BattlePassReward(BattlePassBaseRewardData? data, EntityLookup<BattlePassRewardsGroup> groups) : IBattlePassReward
{
    public bool IsFreeReward => data is BattlePassBaseFreeRewardData;
    public bool IsPremiumReward => data is BattlePassBasePremiumRewardData;
    public bool IsAdditionalReward => data is BattlePassAdditionalRewardData;

    public IEnumerable<IReadOnlyDictionary<string, int>> Outcomes =>
        (data?.RewardsWithWeight.Keys ?? []).Where(groups.Contains).Select(id => groups[id].Items);

    public BattlePassBaseRewardData? GetData() => data;

    /// <summary>
    /// Chooses one of the reward's possible contents by weight and returns its items. Null if the season has no such reward, or if the
    /// chosen content is missing in the definitions.
    /// </summary>
    public RewardItems? GenerateReward(Random random, IItemCatalogue items) =>
        data != null && RandomSelectUtils.SelectByWeight(data.RewardsWithWeight, random) is { } id && groups.TryGetValue(id, out var group)
            ? RewardItems.CreateRewardItems(items, group.Items)
            : null;

    public RewardInfo GenerateRewardInfo(IItemCatalogue items)
    {
        var builder = new RewardInfo.Builder(items.InventoryItemsData, items.RandomItemsData);
        foreach (var outcome in Outcomes)
            builder.SetRewards(outcome);

        return builder.CreateInstance(cleanupAfterCreate: true);
    }
}

public sealed class DefaultBattlePassReward(int index, BattlePassProgressionRewardData entry, EntityLookup<BattlePassRewardsGroup> groups)
    : BattlePassReward(entry, groups), IDefaultBattlePassReward
{
    public int Index { get; } = index;
    public string? Icon { get; } = entry.Icon;
    public string? NameLocalizationKey { get; } = entry.NameLocalizationKey;
    public string? DescriptionLocalizationKey { get; } = entry.DescriptionLocalizationKey;
    public bool IsMaterial { get; } = entry.IsMaterial;
    public Rarity Rarity { get; } = entry.Rarity;
}
