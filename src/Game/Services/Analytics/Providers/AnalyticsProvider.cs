using Embermoor.Engine;

namespace Embermoor.Services.Analytics.Providers;

/// <summary>Holds events back until the providers are ready, adds the default parameters, and hands each event to all of them.</summary>
/// <param name="logsEvents">Also writes every event to the log.</param>
public sealed class AnalyticsProvider(bool logsEvents) : IAnalyticsProvider
{
    /// <summary>The maximum number of queued events. The providers wait for the advert service, which may never answer.</summary>
    public const int MaxQueued = 1000;

    private readonly List<IAnalyticsProvider> _providers = [];
    private readonly HashSet<IAnalyticsProvider> _failed = [];
    private readonly Queue<(string Name, List<AnalyticsParam> Parameters)> _queue = new();

    /// <summary>The default parameters. Null until all providers are ready.</summary>
    private AnalyticsParam[]? _defaults;

    public bool HasProviders => _providers.Count > 0;

    /// <summary>Creates the providers, one per frame. Queued events are sent before the next event.</summary>
    public async Task InitializeAnalyticsProvider(AnalyticsParam[] defaults, params Func<IAnalyticsProvider>[] factories)
    {
        foreach (var create in factories)
        {
            var provider = TryCreate(create);
            await Frame.Next();
            if (provider != null)
                _providers.Add(provider);
        }

        _defaults = defaults;
    }

    public void SendEvent(string eventName, List<AnalyticsParam> parameters)
    {
        if (logsEvents)
            Debug.Log($"Analytics event {eventName}: {Describe(parameters)}");

        if (_defaults == null)
        {
            if (_queue.Count < MaxQueued)
                _queue.Enqueue((eventName, [.. parameters]));
            return;
        }

        while (_queue.TryDequeue(out var queued))
            Deliver(queued.Name, queued.Parameters);

        Deliver(eventName, parameters);
    }

    public void SendRevenue(string? productId, decimal revenue, string? transactionId, string? currencyCode, string? receipt) =>
        CallAll(0, (provider, _) => provider.SendRevenue(productId, revenue, transactionId, currencyCode, receipt));

    public void OnConversionDataSuccess(ConversionDataEvent data) =>
        CallAll(data, static (provider, data) => provider.OnConversionDataSuccess(data));

    internal static string Describe(List<AnalyticsParam> parameters) =>
        string.Join(", ", parameters.Select(param => $"{param.Key} = {param.Value}"));

    private static IAnalyticsProvider? TryCreate(Func<IAnalyticsProvider> create)
    {
        try
        {
            return create();
        }
        catch (Exception error)
        {
            Log.Warning($"An analytics provider can't be started: {error.Message}");
            return null;
        }
    }

    private void Deliver(string eventName, List<AnalyticsParam> parameters)
    {
        parameters.AddRange(_defaults.AsSpan());
        CallAll((eventName, parameters), static (provider, e) => provider.SendEvent(e.eventName, e.parameters));
    }

    /// <summary>
    /// Calls all providers. An error in a provider must not stop the kill or purchase that is reported, so it is only logged, and only
    /// once.
    /// </summary>
    private void CallAll<T>(T argument, Action<IAnalyticsProvider, T> call)
    {
        foreach (var provider in _providers)
        {
            try
            {
                call(provider, argument);
            }
            catch (Exception error)
            {
                if (_failed.Add(provider))
                    Log.Warning($"{provider.GetType().Name} failed: {error.Message}");
            }
        }
    }
}
