using System.Globalization;
using Embermoor.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Embermoor.Services.Analytics.Providers;

/// <summary>Reports all events and the revenue, and once per installation the advertising campaign that brought the player.</summary>
public sealed class AttributionAnalyticsProvider(IAnalyticsService service, EventManager events, QuickSaveManager quickSave)
    : BaseAnalyticsProvider(service, PurchaseEvent)
{
    /// <summary>The attribution service's answer for an installation without a campaign. On a desktop there are no others.</summary>
    public const string OrganicInstall = """{ "af_status": "Organic" }""";

    private const string PurchaseEvent = "af_purchase";

    private static readonly int ConversionDataSaveKey = HashHelper.ComputeClassicHash("AttributionConversionDataSuccessSaveKey");

    /// <param name="json">The service's answer; null if it had none.</param>
    public void OnConversionData(string? json)
    {
        var data = json == null || quickSave.HasSave(ConversionDataSaveKey) ? default : Parse(json);
        events.PushEvent(data);
        if (data.ADNetwork != null)
            quickSave.Add(ConversionDataSaveKey, 0);
    }

    protected override void SendRevenueImpl(string? productId, decimal revenue, string? transactionId, string? currencyCode) =>
        Service.LogEvent(PurchaseEvent,
        [
            new("product_id", productId), new("revenue", revenue.ToString(CultureInfo.InvariantCulture)),
            new("currency", currencyCode), new("transaction_id", transactionId),
        ]);

    private static ConversionDataEvent Parse(string json)
    {
        try
        {
            var values = JObject.Parse(json);
            return (Text(values["af_channel"]) ?? Text(values["af_status"])) is { } network
                ? new ConversionDataEvent(network, Text(values["campaign"]) ?? "")
                : default;
        }
        catch (JsonException error)
        {
            Log.Warning($"The conversion data can't be read: {error.Message}");
            return default;
        }
    }

    private static string? Text(JToken? value) => value?.ToString() is { Length: > 0 } text ? text : null;
}
