using System.Text.Json;
using Embermoor.Core.Startup;
using Embermoor.Services.Analytics.Providers;

namespace Playtest;

/// <summary>Finds the analytics events that a play never caused, from the files that the game wrote.</summary>
internal sealed class AnalyticsCoverage
{
    private SortedSet<string>? _unseen;
    private string _folder = "";

    public void OnStarted(GameCore game)
    {
        _unseen ??= new SortedSet<string>(game.Analytics.EventNames, StringComparer.Ordinal);
        _folder = AnalyticsFile.Folder;
    }

    /// <summary>Called after each sitting, before the size limit drops its lines.</summary>
    public void ReadFiles()
    {
        if (!Directory.Exists(_folder))
            return;

        foreach (var line in Directory.GetFiles(_folder).SelectMany(File.ReadLines))
        {
            using var json = JsonDocument.Parse(line);
            _unseen?.Remove(json.RootElement.GetProperty("event").GetString()!);
        }
    }

    public void Print()
    {
        Console.WriteLine($"analytics_unseen: {_unseen?.Count}");
        Console.WriteLine($"    {string.Join(", ", _unseen ?? [])}");
    }
}
