namespace Embermoor.Services.Analytics.Providers;

/// <summary>A provider in front of one service, with the events that this service doesn't want.</summary>
public abstract class BaseAnalyticsProvider(IAnalyticsService service, params string[] ignoredEvents) : IAnalyticsProvider
{
    /// <summary>While it is off, everything is dropped.</summary>
    public bool Enable { get; set; } = true;

    /// <summary>Also writes to the log what this provider passes on.</summary>
    public bool LogsEvents { get; set; }

    public IReadOnlySet<string> IgnoringEvents { get; } = ignoredEvents.ToHashSet();

    protected IAnalyticsService Service => service;

    public void SendEvent(string eventName, List<AnalyticsParam> parameters)
    {
        if (!Enable || IgnoringEvents.Contains(eventName))
            return;

        if (LogsEvents)
            Debug.Log($"{GetType().Name} reports {eventName}: {AnalyticsProvider.Describe(parameters)}");

        service.LogEvent(eventName, parameters);
    }

    /// <summary>The receipt goes no further: it proves the purchase to whoever holds it.</summary>
    public void SendRevenue(string? productId, decimal revenue, string? transactionId, string? currencyCode, string? receipt)
    {
        if (!Enable)
            return;

        if (LogsEvents)
            Debug.Log($"{GetType().Name} reports revenue: {productId}, {revenue} {currencyCode}");

        SendRevenueImpl(productId, revenue, transactionId, currencyCode);
    }

    public void OnConversionDataSuccess(ConversionDataEvent data)
    {
        if (Enable)
            OnConversionDataSuccessImpl(data);
    }

    protected virtual void SendRevenueImpl(string? productId, decimal revenue, string? transactionId, string? currencyCode) { }
    protected virtual void OnConversionDataSuccessImpl(ConversionDataEvent data) { }
}
