using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Playtest;

/// <summary>Starts the game and plays it, with a restart now and then, always on the same saves.</summary>
internal sealed class PlaySession(
    int seed, PlayStyle style, double minutes, double minutesPerRestart, string? screenshotFolder, bool printsMinutes, PlayStats stats)
{
    private const double MinutesPerScreenshot = 1 / 3.0;

    private readonly string _data = Directory.CreateTempSubdirectory("playtest-").FullName;
    private string? _progress;
    private double _nextScreenshot, _nextMinute = 1;
    private DateTimeOffset _wallClock = new(2026, 1, 1, 18, 0, 0, TimeSpan.Zero);

    public void Play()
    {
        try
        {
            while (stats.Minutes < minutes - 1e-6)
            {
                PlayUntilRestart(Math.Min(minutesPerRestart, minutes - stats.Minutes));
                _wallClock += TimeSpan.FromMinutes(minutesPerRestart + 1);
            }
        }
        finally
        {
            Directory.Delete(_data, recursive: true);
        }
    }

    private void PlayUntilRestart(double length)
    {
        GameCore game;
        using (Host host = screenshotFolder == null
            ? new HeadlessHost(seed, _wallClock, _data)
            : new DesktopHost(new DesktopOptions { Data = _data, IsHidden = true, Size = (1280, 720), WallClock = _wallClock }))
        {
            game = Start(host);
            PlayFor(length, host);
        }
        // Taken after closing, when loot that lay on the ground has been credited.
        _progress = ProgressSnapshot.Of(game);
    }

    private GameCore Start(Host host)
    {
        Log.MinimumLevel = LogLevel.Warning;
        Log.OnWritten += entry => stats.Errors += entry.Level >= LogLevel.Error ? 1 : 0;
        ContentTypes.Add(typeof(GameCore).Assembly);
        Scenes.Load(ConstDefaults.SceneName.AppStart).Forget();
        LoadingScreenController? screen;
        while ((screen = Scenes.Find<LoadingScreenController>()) == null)
            Run(host, 1);
        while (screen.Object.Active)
            Run(host, 1);

        var game = GameCore.Instance;
        stats.Subscribe(game);
        if (_progress == ProgressSnapshot.Of(game))
            stats.Restarts++;
        else if (_progress != null)
            Console.WriteLine($"Progress differs after a restart. Saved: {_progress}\nLoaded: {ProgressSnapshot.Of(game)}");
        stats.Level = game.BattleManager.Progression.Level;
        return game;
    }

    private void PlayFor(double length, Host host)
    {
        var bot = new Bot(seed + (int)stats.Minutes, style, stats);
        for (var end = stats.Minutes + length; stats.Minutes < end - 1e-6;)
        {
            bot.Decide();
            Run(host, Bot.FramesPerDecision);
            stats.Minutes += Bot.MinutesPerDecision;
            TakeScreenshot(host);
            if (stats.Minutes < _nextMinute - 1e-6)
                continue;
            stats.MeasureMemory((int)_nextMinute);
            if (printsMinutes)
                stats.PrintMinute((int)_nextMinute);
            _nextMinute++;
        }
        bot.ReleaseKeys();
    }

    /// <summary>An error is counted and play goes on, as it would for a player.</summary>
    private static void Run(Host host, int frames)
    {
        if (host is DesktopHost window)
        {
            window.RunFrames(frames);
            return;
        }
        for (; frames > 0; frames--)
            Loop.RunFrame(Runtime.Current);
    }

    private void TakeScreenshot(Host host)
    {
        if (host is not DesktopHost window || stats.Minutes < _nextScreenshot)
            return;
        _nextScreenshot += MinutesPerScreenshot;
        Directory.CreateDirectory(screenshotFolder!);
        window.SaveScreenshot(Path.Combine(screenshotFolder!, $"{stats.Minutes * 60:0000}.png"));
    }
}
