using Embermoor.Core.Balance;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Modes.Waves;
using Newtonsoft.Json;

namespace Embermoor.Meta.Shop;

/// <summary>The products that are sold through the store, apart from heroes and skins.</summary>
public sealed class IapDataContainer : IDefinition
{
    public EntityLookup<CoinPackData> CoinPacks { get; init; } = [];
    public EntityLookup<PremiumChestPackData> PremiumChestPacks { get; init; } = [];
    public EntityLookup<OfferPackData> OfferPacks { get; init; } = [];
    public EntityLookup<BattlePassStoreEntity> BattlePassPacks { get; init; } = [];
    public EntityLookup<SubscriptionData> Subscriptions { get; init; } = [];
    public SubscriptionCommonData SubscriptionCommonData { get; init; } = new();
    public required EntityLookup<NoAdsStoreEntity> NoAdsInAppDatas { get; init; }
    public required NoAdsCommonData NoAdsCommonData { get; init; }

    [JsonProperty("mobsWavesIaps")]
    public EntityLookup<MobsWavesIAP> MobsWavesIAP { get; init; } = [];

    /// <summary>The products of merge offers by rarity. If a rarity has several, the first one is sold.</summary>
    [JsonIgnore]
    public IReadOnlyDictionary<Rarity, MergeOfferStoreEntity> MergeOfferDatas =>
        field ??= MergeOffers.DistinctBy(product => product.Rarity).ToDictionary(product => product.Rarity);

    [JsonProperty("mergeOfferData")]
    private List<MergeOfferStoreEntity> MergeOffers { get; init; } = [];
}
