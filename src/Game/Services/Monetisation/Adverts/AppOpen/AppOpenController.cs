using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Shop;

namespace Embermoor.Services.Monetisation.Adverts.AppOpen;

/// <summary>Tells the app-open rules when the player leaves and returns.</summary>
public sealed class AppOpenController : ImmortalSingleton<AppOpenController>
{
    /// <summary>A store's own sheet pauses the application, which resumes a moment after the purchase has ended.</summary>
    private const double PurchaseDelay = 1;

    private ShopManager? _shop;
    private bool _isNoAdsPurchasing;

    public void Initialize()
    {
        _shop = GameCore.Instance.ShopManager;
        _shop.OnNoAdsPurchaseStarted += OnNoAdsPurchaseStarted;
        _shop.PurchaseSucceeded += OnPurchaseEnded;
        _shop.OnPurchaseFailed += OnPurchaseEnded;
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused)
            GameCore.Instance.AppOpenManager.SetAppPauseTime();
        else if (!_isNoAdsPurchasing)
            GameCore.Instance.AdvertisementManager.TryToShowAppReOpenAd().Forget(this);
    }

    protected override void OnDestroyed()
    {
        if (_shop == null)
            return;

        _shop.OnNoAdsPurchaseStarted -= OnNoAdsPurchaseStarted;
        _shop.PurchaseSucceeded -= OnPurchaseEnded;
        _shop.OnPurchaseFailed -= OnPurchaseEnded;
    }

    private void OnNoAdsPurchaseStarted() => _isNoAdsPurchasing = true;
    private void OnPurchaseEnded(string productId) => Clock.Real.After(PurchaseDelay, () => _isNoAdsPurchasing = false, this);
}
