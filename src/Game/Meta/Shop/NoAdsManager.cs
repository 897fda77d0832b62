using System.Diagnostics.CodeAnalysis;
using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Services.Monetisation.Store;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Meta.Shop;

/// <summary>Manages the purchase that removes adverts: after it, rewards for adverts are paid without showing any.</summary>
public sealed class NoAdsManager(
    IStateProvider state, ILog log, EventManager eventManager, IapDataContainer definitions, LazyDependency<ShopManager> shop)
    : StateManager<NoAdsManagerState>(state, log, eventManager), IProductSource
{
    public bool IsEnable => IsActiveInApp() && IsBoughtInApp();

    /// <summary>Whether the removal of adverts is on sale.</summary>
    public bool IsActiveInApp() => definitions.NoAdsCommonData.IsActive;

    public bool IsBoughtInApp() => _state.IsActive;
    public IReadOnlyCollection<StoreEntity> GetStoreEntities() => definitions.NoAdsInAppDatas;

    public bool TryGetStoreEntity(string inAppId, [NotNullWhen(true)] out NoAdsStoreEntity? product) =>
        definitions.NoAdsInAppDatas.TryGetValue(inAppId, out product);

    public void BuyNoAdsInAppPurchase(string inAppId)
    {
        if (TryGetStoreEntity(inAppId, out var product))
            shop.Value!.TryToBuyNoAd(product, OnNoAdPurchased);
    }

    public void ApplyPostponedPurchase(NoAdsStoreEntity product) => ActivateNoAds();

    protected override void CreateNewState() => _state = new NoAdsManagerState();

    private void OnNoAdPurchased(IapResult result)
    {
        PushEvent<HideProcessingLoaderEvent>();
        if (result.IsSuccess)
            ActivateNoAds();
    }

    private void ActivateNoAds()
    {
        if (_state.IsActive)
            return;

        _state.IsActive = true;
        PushEvent<NoAdsInAppActivatedEvent>();
        Save();
    }
}

public sealed class NoAdsManagerState : TrackingState
{
    public bool IsActive { get; set; }
}

[SheetPageRef("NoAds_CommonData")]
public sealed class NoAdsCommonData
{
    public bool IsActive { get; init; }
}

[SheetPageRef("NoAds_InAppData")]
public sealed class NoAdsStoreEntity : StoreEntity
{
    public override bool IsLasting => true;
    public override string PictureName => "no-adverts";
}
