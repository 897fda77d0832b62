using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Meta.Shop.Views.Sections;

public sealed class NoAdsController : ShopSection
{
    [Content(Required = true)] private string _productId = "";
    [Content(Required = true)] private PriceButton _buy = null!;

    public override bool IsAvailable => NoAds.IsActiveInApp() && !NoAds.IsBoughtInApp() && NoAds.TryGetStoreEntity(_productId, out _);

    private static NoAdsManager NoAds => GameCore.Instance.NoAdsManager;

    public override void Refresh()
    {
        if (NoAds.TryGetStoreEntity(_productId, out var product))
            _buy.ShowPrice(product);
    }

    protected override void OnCreated()
    {
        _buy.OnClick += Buy;
        Events.SubscribeTo<NoAdsInAppActivatedEvent>(OnActivated);
    }

    private void OnActivated(NoAdsInAppActivatedEvent e)
    {
        Invalidate();
        Events.PushEvent(new TextPopupEvent(LocalizationKeys.Shop.NoAds, LocalizationKeys.Shop.NoAdsBought));
    }

    private void Buy()
    {
        if (!Shop.IsActive)
            return;

        Events.PushEvent(new ShowProcessingLoaderEvent(LocalizationKeys.SystemMessage.PurchaseProcessing));
        NoAds.BuyNoAdsInAppPurchase(_productId);
    }
}
