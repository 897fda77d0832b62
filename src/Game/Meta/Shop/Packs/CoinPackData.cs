using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Shop.Packs;

/// <summary>Gold, sold through the store.</summary>
[SheetPageRef("Shop_Coins")]
public sealed class CoinPackData : StoreEntity
{
    [JsonProperty("description")]
    public string Description { get; init; } = "";

    [JsonProperty("icon")]
    public string Icon { get; init; } = "";

    [JsonProperty("coin_reward")]
    public long CoinReward { get; init; }

    [JsonProperty("first_buy_additional_reward")]
    public long FirstBuyAdditionalReward { get; init; }

    /// <summary>The extra gold of every purchase but the first, which gives <see cref="FirstBuyAdditionalReward"/> instead.</summary>
    [JsonProperty("instant_buy_reward")]
    public long InstantBuyReward { get; init; }

    public override string TitleKey => Description;
    public override string PictureName => Icon;
}
