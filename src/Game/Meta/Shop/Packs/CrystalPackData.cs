using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Shop.Packs;

/// <summary>What a crystal pack gives and costs up to a certain player level. A pack has several such rows with the same id.</summary>
[SheetPageRef("Shop_Crystal")]
public sealed class CrystalPackData : Entity
{
    /// <summary>The text key that replaces <see cref="Description"/> until the player has learned the talent for idle income.</summary>
    [JsonProperty("base_description")]
    public string BaseDescription { get; init; } = "";

    [JsonProperty("description")]
    public string Description { get; init; } = "";

    [JsonProperty("icon")]
    public string Icon { get; init; } = "";

    [JsonProperty("icon_confirm")]
    public string IconConfirm { get; init; } = "";

    /// <summary>The highest player level for which this row is used. The pack's last row is also used for all higher levels.</summary>
    [JsonProperty("player_level")]
    public int PlayerLevel { get; init; }

    [JsonProperty("base_soft_reward")]
    public long BaseSoftReward { get; init; }

    /// <summary>How many hours of idle income the pack pays. It also takes so many hours to refill.</summary>
    [JsonProperty("time")]
    public int Time { get; init; }

    [JsonProperty("hard_price")]
    public int HardPrice { get; init; }

    [JsonProperty("analytics_index")]
    public int AnalyticsIndex { get; init; }

    [JsonProperty("open_type")]
    public CrystalOpenType OpenType { get; init; }

    /// <summary>How many openings the pack can have in stock. Not used for packs that cost gold.</summary>
    [JsonProperty("max_open")]
    public int MaxOpen { get; init; }
}
