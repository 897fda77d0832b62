using Embermoor.Core.Loading;
using Embermoor.Engine;
using Embermoor.Meta.Shop;

namespace Embermoor.Services.Monetisation.Store;

/// <summary>The purchase in progress, with the callback of whoever started it.</summary>
internal sealed class CurrentPurchase(StoreEntity entity, PurchaseCallback? callback)
{
    public StoreEntity StoreEntity => entity;
    public string ProductId => entity.ProductStoreId ?? "";
    public PauseHold? Pause { get; set; }

    public void Success(StoreProduct product)
    {
        Preferences.SetInt(ConstDefaults.Ads.PlayerPrefsIsPayingKey, 1);
        Preferences.Flush();
        callback?.Invoke(new IapResult(entity, product.TransactionId, product.Price, product.CurrencyCode, product.Receipt));
    }

    public void Fail(string error) => callback?.Invoke(new IapResult(entity, error));
}
