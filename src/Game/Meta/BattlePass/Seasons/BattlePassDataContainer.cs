using Embermoor.Core.Balance;
using Embermoor.Meta.Inventory;
using Newtonsoft.Json;

namespace Embermoor.Meta.BattlePass.Seasons;

public sealed class BattlePassDataContainer : IDefinition
{
    public required IReadOnlyList<BattlePassData> BattlePasses { get; init; }
    public required IReadOnlyList<BattlePassBaseFreeRewardData> FreeRewards { get; init; }
    public required IReadOnlyList<BattlePassBasePremiumRewardData> PremiumRewards { get; init; }
    public required IReadOnlyList<BattlePassAdditionalRewardData> AdditionalRewards { get; init; }

    [JsonProperty("rewardGroups")]
    public required EntityLookup<BattlePassRewardsGroup> RewardGroupsById { get; init; }

    [JsonProperty("levelUps")]
    public required IReadOnlyList<BattlePassLevelUp> BattlePassLevelUps { get; init; }
}

/// <summary>
/// A season of the battle pass, with the dates of its first run. When the last season is over, all seasons run again in the same order, so
/// the dates may lie in the past.
/// </summary>
[SheetPageRef("BattlePass")]
public sealed class BattlePassData : Entity
{
    [JsonProperty("start_date"), SheetColumnName("StartDate")] private long _startSeconds = 0;
    [JsonProperty("end_date"), SheetColumnName("EndDate")] private long _endSeconds = 0;

    /// <summary>The text key of the season's title, such as "BattlePass_season_wolf-moon".</summary>
    public string Name { get; init; } = "";

    [JsonProperty("seas_number")] public int SeasonNumber { get; init; }
    [JsonProperty("rew_cont_id"), SheetColumnName("Reward container id")] public required string RewardContainerId { get; init; }
    [JsonProperty("levels_count")] public int LevelsCount { get; init; }
    [JsonProperty("levels_exp"), SheetColumnName("LevelsExp")] public int LevelsExperience { get; init; }
    [JsonProperty("exp_price"), SheetColumnName("Exp price")] public float ExpPrice { get; init; }
    [JsonProperty("add_levels_count")] public int AdditionalLevelsCount { get; init; }
    [JsonProperty("add_levels_exp")] public int AdditionalLevelsExperience { get; init; }
    [JsonProperty("promo_id")] public string? PromoId { get; init; }
    [JsonProperty("in_app_id")] public string InAppId { get; init; } = "";

    public IReadOnlyList<BattlePassFeature> Features { get; init; } = [];

    [JsonIgnore] public Timestamp StartDate => Timestamp.FromSeconds(_startSeconds);
    [JsonIgnore] public Timestamp EndDate => Timestamp.FromSeconds(_endSeconds);
}

public abstract class BattlePassBaseRewardData
{
    /// <summary>The reward belongs to the seasons with this <see cref="BattlePassData.RewardContainerId"/>.</summary>
    [JsonProperty("cont_id")]
    [SheetColumnName("Container Id")]
    public required string ContainerId { get; init; }

    /// <summary>
    /// The possible contents of the reward, one of which is chosen at random: id of the <see cref="BattlePassRewardsGroup"/> → weight.
    /// </summary>
    [JsonProperty("rew_ids")]
    [SheetColumnName("Reward Ids")]
    public required IReadOnlyDictionary<string, float> RewardsWithWeight { get; init; }

    /// <summary>The icon of a reward with several possible contents. It is also the text key of the reward's name.</summary>
    public string? Icon { get; init; }

    [JsonProperty("is_material")]
    public bool IsMaterial { get; init; }

    public Rarity Rarity { get; init; }
}

public abstract class BattlePassProgressionRewardData : BattlePassBaseRewardData
{
    /// <summary>Used only to sort the track. The resulting place on the track is the level that opens the reward.</summary>
    public int Level { get; init; }

    public string? NameLocalizationKey { get; init; }
    public string? DescriptionLocalizationKey { get; init; }
}

[SheetPageRef("BattlePass_RewardsFree")]
public sealed class BattlePassBaseFreeRewardData : BattlePassProgressionRewardData;

[SheetPageRef("BattlePass_RewardsPremium")]
public sealed class BattlePassBasePremiumRewardData : BattlePassProgressionRewardData;

[SheetPageRef("BattlePass_RewardsAdditional")]
public sealed class BattlePassAdditionalRewardData : BattlePassBaseRewardData;

/// <summary>One possible content of a battle pass reward: reward id → count.</summary>
[SheetPageRef("BattlePass_RewardsGroups")]
public sealed class BattlePassRewardsGroup : Entity
{
    public required IReadOnlyDictionary<string, int> Items { get; init; }
}

/// <summary>A package of levels, sold for gold.</summary>
[SheetPageRef("BattlePassLevelUp")]
public sealed class BattlePassLevelUp
{
    /// <summary>The number of levels in the package.</summary>
    public int Level { get; init; }

    [JsonProperty("hard_price")] public long HardPrice { get; init; }
    [JsonProperty("description_key")] public string DescriptionKey { get; init; } = "";
}
