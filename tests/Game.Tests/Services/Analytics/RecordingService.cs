using Embermoor.Services.Analytics;
using Embermoor.Services.Analytics.Providers;

namespace Game.Tests.Services.Analytics;

/// <summary>Keeps each event as "name key=value key=value".</summary>
internal sealed class RecordingService : IAnalyticsService
{
    private readonly List<string> _lines = [];

    public bool Fails { get; set; }

    public void LogEvent(string eventName, List<AnalyticsParam> parameters) => _lines.Add(Fails
        ? throw new InvalidOperationException("The service is down")
        : string.Join(' ', parameters.Select(param => $"{param.Key}={param.Value}").Prepend(eventName)));

    /// <summary>What has come since the last call.</summary>
    public List<string> Take()
    {
        List<string> taken = [.. _lines];
        _lines.Clear();
        return taken;
    }

    public List<string> TakeNames() => Take().ConvertAll(line => line.Split(' ')[0]);
}
