using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Shop.Packs;

/// <summary>The common part of the definitions of plain and premium chests.</summary>
public interface IChestData : IEntity
{
    int Count { get; }
    Dictionary<string, float> Parameters { get; }
    Dictionary<string, float> GuaranteedRewards { get; }
    int GuaranteedCount { get; }
}

/// <summary>A chest that opens by its timer, for a key or for gold.</summary>
[SheetPageRef("Shop_Chest")]
public sealed class ChestPackData : Entity, IChestData
{
    [JsonProperty("name")]
    public string Name { get; init; } = "";

    [JsonProperty("description")]
    public string Description { get; init; } = "";

    /// <summary>How many rewards are chosen at random when the chest is opened.</summary>
    [JsonProperty("count")]
    public int Count { get; init; }

    /// <summary>The possible rewards: reward id → weight.</summary>
    [JsonProperty("parameters")]
    public Dictionary<string, float> Parameters { get; init; } = [];

    [JsonProperty("key")]
    public ChestKeyType Key { get; init; }

    [JsonProperty("analytics_data")]
    public string? AnalyticsData { get; init; }

    [JsonProperty("guaranteed_rewards")]
    public Dictionary<string, float> GuaranteedRewards { get; init; } = [];

    /// <summary>
    /// How many openings come before one whose rewards are chosen from <see cref="GuaranteedRewards"/>. Below 1, there is never such an
    /// opening.
    /// </summary>
    [JsonProperty("guaranteed_count")]
    public int GuaranteedCount { get; init; }

    [JsonProperty("guaranteed_locked_text")]
    public string GuaranteedLockedText { get; init; } = "";

    [JsonProperty("guaranteed_open_text")]
    public string GuaranteedOpenText { get; init; } = "";

    /// <summary>Minutes between two openings by the timer.</summary>
    [JsonProperty("time_delay")]
    public int TimeDelay { get; init; }

    [JsonProperty("free_open_type")]
    public ChestFreeOpenType FreeOpenType { get; init; }

    [JsonProperty("hard_price")]
    public int HardPrice { get; init; }

    [JsonProperty("hard_price_sale")]
    public int HardPriceSale { get; init; }

    [JsonProperty("unlock_level")]
    public int UnlockLevel { get; init; }

    [JsonIgnore]
    public bool IsSale => Sale == 1;

    [JsonProperty("is_sale")]
    private int Sale { get; init; }
}
