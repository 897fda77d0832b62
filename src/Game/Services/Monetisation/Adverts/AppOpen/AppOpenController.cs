using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Shop;

namespace Embermoor.Services.Monetisation.Adverts.AppOpen;

/// <summary>Tells the <see cref="AppOpenManager"/> when the player leaves the game, and tries to show an advert when he returns.</summary>
public sealed class AppOpenController : ImmortalSingleton<AppOpenController>
{
    /// <summary>
    /// Seconds after a purchase in which a return shows no advert. The store's own window pauses the game, which resumes a moment after the
    /// purchase.
    /// </summary>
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
