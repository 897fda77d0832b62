using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Playtest;

/// <summary>Starts the game, plays, quits and starts again now and then, always on the same saves.</summary>
internal sealed class PlaySession(int seed, double minutes, double sitting, string? pictures, bool tellsMinutes, PlayStats figures)
{
    private const double Picture = 1 / 3.0;

    private readonly string _data = Directory.CreateTempSubdirectory("playtest-").FullName;
    private string? _belongings;
    private double _nextPicture, _nextWeighing = 1;
    private DateTimeOffset _wallClock = new(2026, 1, 1, 18, 0, 0, TimeSpan.Zero);

    public void Play()
    {
        try
        {
            while (figures.Minutes < minutes - 1e-6)
            {
                Sit(Math.Min(sitting, minutes - figures.Minutes));
                _wallClock += TimeSpan.FromMinutes(sitting + 1);
            }
        }
        finally
        {
            Directory.Delete(_data, recursive: true);
        }
    }

    private void Sit(double length)
    {
        GameCore game;
        using (Host host = pictures == null
            ? new HeadlessHost(seed, _wallClock, _data)
            : new DesktopHost(new DesktopOptions { Data = _data, IsHidden = true, Size = (1280, 720), WallClock = _wallClock }))
        {
            game = Start(host);
            PlayFor(length, host);
        }
        // What lay on the ground is his, too, when the game has closed.
        _belongings = ProgressSnapshot.Of(game);
    }

    private GameCore Start(Host host)
    {
        Log.MinimumLevel = LogLevel.Warning;
        Log.OnWritten += entry => figures.Errors += entry.Level >= LogLevel.Error ? 1 : 0;
        ContentTypes.Add(typeof(GameCore).Assembly);
        Scenes.Load(ConstDefaults.SceneName.AppStart).Forget();
        LoadingScreenController? screen;
        while ((screen = Scenes.Find<LoadingScreenController>()) == null)
            Run(host, 1);
        while (screen.Object.Active)
            Run(host, 1);

        var game = GameCore.Instance;
        figures.Subscribe(game);
        if (_belongings == ProgressSnapshot.Of(game))
            figures.Restarts++;
        else if (_belongings != null)
            Console.WriteLine($"Not found again: {_belongings}\nbut: {ProgressSnapshot.Of(game)}");
        figures.Level = game.BattleManager.Progression.Level;
        return game;
    }

    private void PlayFor(double length, Host host)
    {
        var player = new Bot(seed + (int)figures.Minutes, figures);
        for (var end = figures.Minutes + length; figures.Minutes < end - 1e-6;)
        {
            player.Decide();
            Run(host, Bot.FramesPerDecision);
            figures.Minutes += Bot.MinutesPerDecision;
            TakePicture(host);
            if (figures.Minutes < _nextWeighing - 1e-6)
                continue;
            figures.MeasureMemory((int)_nextWeighing);
            if (tellsMinutes)
                figures.PrintMinute((int)_nextWeighing);
            _nextWeighing++;
        }
        player.ReleaseKeys();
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

    private void TakePicture(Host host)
    {
        if (host is not DesktopHost window || figures.Minutes < _nextPicture)
            return;
        _nextPicture += Picture;
        Directory.CreateDirectory(pictures!);
        window.SaveScreenshot(Path.Combine(pictures!, $"{figures.Minutes * 60:0000}.png"));
    }
}
