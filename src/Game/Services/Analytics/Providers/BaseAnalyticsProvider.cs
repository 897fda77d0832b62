namespace Embermoor.Services.Analytics.Providers;

/// <summary>Passes events on to one service, except for those that the service ignores.</summary>
public abstract class BaseAnalyticsProvider(IAnalyticsService service, params string[] ignoredEvents) : IAnalyticsProvider
{
    /// <summary>If false, all events and revenue are dropped.</summary>
    public bool Enable { get; set; } = true;

    /// <summary>Whether everything that is sent to the service is also written to the log.</summary>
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

    /// <summary>Reports a purchase. The receipt is not passed on, since anyone who has it could claim the purchase.</summary>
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
