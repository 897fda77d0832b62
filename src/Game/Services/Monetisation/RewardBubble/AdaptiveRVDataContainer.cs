using Embermoor.Core.Balance;
using Embermoor.Services.Monetisation.Adverts;
using Newtonsoft.Json;

namespace Embermoor.Services.Monetisation.RewardBubble;

/// <summary>Definitions of the rewards that a bubble on the HUD offers for watching an advert. "RV" stands for rewarded video.</summary>
public sealed class AdaptiveRVDataContainer : IDefinition
{
    public required AdaptiveRVCommonData CommonData { get; init; }
    public required SimpleAdvertisingRewardSettingsData SimpleAdvertisingRewardSettingsData { get; init; }
    public IReadOnlyList<SoftCurrencyMultiplierData> SoftCurrencyMultiplierDatas { get; init; } = [];

    [JsonProperty("data")]
    public EntityLookup<AdaptiveRVData> RvData { get; init; } = [];

    public EntityLookup<AdaptivePVPoolData> PoolData { get; init; } = [];

    /// <summary>
    /// The conditions under which the bubble offers a reward from a pool, by the pool's id. Pools are tried in this order, and one should
    /// always match.
    /// </summary>
    [JsonIgnore]
    public ILookup<string, AdaptiveRVConditions> Conditions => field ??= ConditionRows.ToLookup(condition => condition.ID);

    [JsonProperty("conditions")]
    private List<AdaptiveRVConditions> ConditionRows { get; init; } = [];

    public float GetMultiplierForLevel(int level) =>
        SoftCurrencyMultiplierDatas.OrderBy(row => row.StartLevel).LastOrDefault(row => row.StartLevel <= level)?.SoftCurrencyMultiplier
        ?? SimpleAdvertisingRewardSettingsData.DefaultSoftCurrencyMultiplier;
}

/// <summary>
/// How long the reward bubble stays on the HUD, and how long until the next one comes, in seconds. Cooldown 1 is for bubbles that offer
/// gold or crystals, 2 for those with a random reward from a pool.
/// </summary>
[SheetPageRef("AdaptiveRV_CommonData")]
public sealed class AdaptiveRVCommonData
{
    public int FirstStartExtraDelay { get; init; }
    public int Cooldown_1 { get; init; }
    [SheetColumnName("Cooldown_1_no_ads")] public int Cooldown_1_NoAds { get; init; }
    public int Cooldown_2 { get; init; }
    [SheetColumnName("Cooldown_2_no_ads")] public int Cooldown_2_NoAds { get; init; }
    public int DisplayingAdvertiseRewardSec { get; init; }
    public int StartFromLevel { get; init; }
}

[SheetPageRef("SimpleAdvertisingRewardSettings")]
public sealed class SimpleAdvertisingRewardSettingsData
{
    /// <summary>True if the bubble offers gold and crystals by turns. Otherwise it always offers crystals.</summary>
    public bool AutoChangeCurrencyType { get; init; }

    public int MultiplierFromSubscription { get; init; }
    public float DefaultSoftCurrencyMultiplier { get; init; }
    public long BaseSoftAmount { get; init; }
    public float PercentFromTheSpentCurrencyForHard { get; init; }
    public long BaseHardAmount { get; init; }
}

[SheetPageRef("SoftCurrencyMultiplierData")]
public sealed class SoftCurrencyMultiplierData
{
    public int StartLevel { get; init; }
    public float SoftCurrencyMultiplier { get; init; }
}

[SheetPageRef("AdaptiveRV_Data")]
public sealed class AdaptiveRVData : Entity
{
    public TypeReward RewardType { get; init; }
    public long Amount { get; init; }
}

[SheetPageRef("AdaptiveRV_PoolData")]
public sealed class AdaptivePVPoolData : Entity
{
    /// <summary>The weight with which each reward of the pool is picked at random, by the id of its <see cref="AdaptiveRVData"/>.</summary>
    public Dictionary<string, float> RvsByChance { get; init; } = [];
}

/// <summary>
/// A condition under which the reward bubble uses a pool of rewards. The id is that of the pool, which can have several conditions.
/// </summary>
[SheetPageRef("AdaptiveRV_Conditions")]
public sealed class AdaptiveRVConditions : Entity, ICondition
{
    [SheetColumnName("ConditionType")]
    public ActionType ActionType { get; init; }

    /// <summary>The name of a <see cref="TypeReward"/> if the type is <see cref="ActionType.Ignored"/>, otherwise unused.</summary>
    public string CompareId { get; init; } = "";

    public int CompareCounter { get; init; }
    public CompareType CompareType { get; init; }
    [SheetColumnName("AndOrOr")] public ComparerType AndOrOrType { get; init; }
}

/// <summary>The number that a condition of a reward pool compares.</summary>
public enum ActionType : byte
{
    PlayerLevel,

    /// <summary>The number of times that the player has ignored an offer with a certain type of reward.</summary>
    Ignored,
}
