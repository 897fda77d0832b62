using Embermoor.Core.Balance;

namespace Embermoor.Meta.Shop;

/// <summary>What is sold through the store, apart from heroes and skins.</summary>
public sealed class IapDataContainer : IDefinition
{
    public required EntityLookup<NoAdsStoreEntity> NoAdsInAppDatas { get; init; }
    public required NoAdsCommonData NoAdsCommonData { get; init; }
}
