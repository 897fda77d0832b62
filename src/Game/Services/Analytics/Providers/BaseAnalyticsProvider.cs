namespace Embermoor.Services.Analytics.Providers;

/// <summary>A provider in front of one service, with the events that this service doesn't want.</summary>
public abstract class BaseAnalyticsProvider(IAnalyticsService service, params string[] ignoredEvents) : IAnalyticsProvider
{
    public IReadOnlySet<string> IgnoringEvents { get; } = ignoredEvents.ToHashSet();

    protected IAnalyticsService Service => service;

    public void SendEvent(string eventName, List<AnalyticsParam> parameters)
    {
        if (!IgnoringEvents.Contains(eventName))
            service.LogEvent(eventName, parameters);
    }

    public virtual void SendRevenue(string? productId, decimal revenue, string? transactionId, string? currencyCode, string? receipt) { }
    public virtual void OnConversionDataSuccess(ConversionDataEvent data) { }
}
