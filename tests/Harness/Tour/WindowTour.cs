using Harness.Saves;

namespace Harness.Tour;

/// <summary>Visits windows in the real game, in every language and screen width, and collects what is wrong with them.</summary>
/// <param name="openHost">Called again whenever a window has left the game unfit for the next one.</param>
public sealed class WindowTour(Func<Host> openHost) : IDisposable
{
    private readonly OrderedDictionary<string, List<string>> _faults = [];
    private Host? _host;
    private GameDriver _driver = new();
    private string _sample = "Start", _setting = "";
    private string? _picture;

    public IReadOnlyList<Language> Languages { get; init; } = [Language.English, Language.German, Language.Russian];

    /// <summary>In screen units: 4:3, 16:9 and 21:9.</summary>
    public IReadOnlyList<int> Widths { get; init; } = [1440, 1920, 2520];

    /// <summary>
    /// Called between two frames with the name of what is on the screen: the sample's, and after a dot that of a further tab.
    /// </summary>
    public Action<string>? TakePicture { get; init; }

    /// <summary>One line for each fault, with the languages and widths in which it shows.</summary>
    public IEnumerable<string> Faults => _faults.Select(fault => $"{fault.Key} ({string.Join(", ", fault.Value.Distinct())})");

    /// <summary>Starts the game, unless it is running.</summary>
    public void Start()
    {
        if (_host != null)
            return;

        (_host, _driver) = (openHost(), new GameDriver());
        // Only a developer's build warns of a missing text.
        Device.IsDeveloperBuild = true;
        Log.MinimumLevel = LogLevel.Warning;
        Log.OnWritten += entry => Report($"logs \"{entry.Text}\"");
        GameDriver.Finish(_driver.StartGame());
        SavePresets.Apply(_driver.Game, SaveAge.Middle);
        // The hero lands, and whatever greets a player of that level has its turn.
        GameDriver.Finish(_driver.Wait(3));
        GameDriver.Finish(_driver.CloseAll());
    }

    public void Visit(WindowSample sample)
    {
        try
        {
            foreach (var language in Languages)
            {
                foreach (var width in Widths)
                    Visit(sample, language, width);
            }
        }
        catch (Exception error)
        {
            Report(error is DriverException ? error.Message : error.ToString());
            Dispose();
        }
    }

    public void Dispose()
    {
        _host?.Dispose();
        _host = null;
    }

    private void Visit(WindowSample sample, Language language, int width)
    {
        Start();
        (_sample, _setting) = (sample.Name, $"{language} {width}");
        _driver.Game.Localization.SwitchLanguage(language);
        Runtime.Current.ScreenWidth = width;
        GameDriver.RunFrame();
        var visit = new WindowVisit(_driver, sample, Report, RequestPicture).Run();
        while (!visit.IsCompleted)
        {
            GameDriver.RunFrame();
            if (_picture is not { } name)
                continue;

            TakePicture!(name);
            _picture = null;
        }

        visit.GetAwaiter().GetResult();
    }

    private async Task RequestPicture(string name)
    {
        _picture = TakePicture == null ? null : name;
        while (_picture != null)
            await Frame.Next();
    }

    private void Report(string fault)
    {
        var line = $"{_sample}: {fault}";
        _faults.TryAdd(line, []);
        _faults[line].Add(_setting);
    }
}
