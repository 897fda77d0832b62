using System.Globalization;
using Embermoor.Engine;
using Embermoor.Services.Monetisation.Store;

namespace Embermoor.Services.Analytics.Providers;

/// <summary>Reports purchases directly from the store, independently of <see cref="AnalyticsProvider"/>.</summary>
public sealed class SecondAttributionProvider(IAnalyticsService service)
{
    /// <summary>A developer's preference: anything but 0 switches the reports off.</summary>
    public const string ReportsOffKey = "SecondAttribution_ReportsOff";

    public void InitSecondAttribution(IAPManager store) => store.OnProcessPurchase += OnProcessPurchase;

    public void OnProcessPurchase(StoreProduct product)
    {
        if (Preferences.GetInt(ReportsOffKey) != 0)
            return;

        service.LogEvent("purchase",
        [
            new("product_id", product.Id), new("price", product.Price.ToString(CultureInfo.InvariantCulture)),
            new("currency", product.CurrencyCode),
        ]);
    }
}
