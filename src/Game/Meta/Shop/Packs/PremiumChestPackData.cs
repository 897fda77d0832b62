using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Shop.Packs;

/// <summary>A chest that opens for its key, for gold or through the store.</summary>
[SheetPageRef("Shop_Premium_Chest")]
public sealed class PremiumChestPackData : StoreEntity, IChestData
{
    [JsonProperty("name")]
    public string Name { get; init; } = "";

    [JsonProperty("description")]
    public string Description { get; init; } = "";

    /// <summary>How many rewards are chosen at random for each opened chest.</summary>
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
    /// How many openings come before those whose rewards are chosen from <see cref="GuaranteedRewards"/>. Below 1, there are never such
    /// openings.
    /// </summary>
    [JsonProperty("guaranteed_count")]
    public int GuaranteedCount { get; init; }

    [JsonProperty("guaranteed_locked_text")]
    public string GuaranteedLockedText { get; init; } = "";

    [JsonProperty("guaranteed_open_text")]
    public string GuaranteedOpenText { get; init; } = "";

    /// <summary>The factor from the store's price to the crossed-out old price; 1 shows none.</summary>
    [JsonProperty("price_multiply")]
    public float PriceMultiply { get; init; }

    [JsonProperty("best_items_ids")]
    public List<string> BestItemsIds { get; init; } = [];

    [JsonProperty("uncommon_percent")]
    [DefaultIfEmpty(0)]
    public float UncommonPercent { get; init; }

    [JsonProperty("rare_percent")]
    [DefaultIfEmpty(0)]
    public float RarePercent { get; init; }

    [JsonProperty("epic_percent")]
    [DefaultIfEmpty(0)]
    public float EpicPercent { get; init; }

    [JsonProperty("enchanted_epic_percent")]
    [DefaultIfEmpty(0)]
    public float EnchantedEpicPercent { get; init; }

    [JsonProperty("legendary_percent")]
    [DefaultIfEmpty(0)]
    public float LegendaryPercent { get; init; }

    /// <summary>How many chests one purchase opens. A purchase with keys takes as many keys.</summary>
    [JsonProperty("multiple_buys_count")]
    public int MultipleBuysCount { get; init; }

    [JsonProperty("required_level")]
    public int RequiredLevel { get; init; }

    [JsonProperty("sell_type")]
    public ShopProductSellType SellType { get; init; }

    [JsonProperty("hard_price")]
    public long HardPrice { get; init; }

    [JsonIgnore]
    public bool IsSale => Sale == 1;

    [JsonProperty("is_sale")]
    private int Sale { get; init; }

    public override string TitleKey => Name;
    public override string PictureName => "chest-cube";
}
