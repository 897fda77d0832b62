namespace Embermoor.Services.Analytics.Providers;

public interface IAnalyticsProvider
{
    void OnConversionDataSuccess(ConversionDataEvent data);

    /// <param name="parameters">The list returns to a pool after the call, so copy the values to keep.</param>
    void SendEvent(string eventName, List<AnalyticsParam> parameters);

    void SendRevenue(string? productId, decimal revenue, string? transactionId, string? currencyCode, string? receipt);
}

/// <summary>A service that receives a provider's events. On a desktop that is an <see cref="AnalyticsFile"/>.</summary>
public interface IAnalyticsService
{
    void LogEvent(string eventName, List<AnalyticsParam> parameters);
}
