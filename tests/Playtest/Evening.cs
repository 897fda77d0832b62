using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Playtest;

/// <summary>Starts the game, plays, quits and starts again every two minutes, always on the same saves.</summary>
internal sealed class Evening(int seed, double minutes, string? pictures, Figures figures)
{
    private const double Sitting = 2, Picture = 1 / 3.0;

    private readonly string _data = Directory.CreateTempSubdirectory("playtest-").FullName;
    private double _nextPicture, _nextWeighing = 1;
    private DateTimeOffset _wallClock = new(2026, 1, 1, 18, 0, 0, TimeSpan.Zero);

    public void Play()
    {
        try
        {
            while (figures.Minutes < minutes - 1e-6)
            {
                Sit(Math.Min(Sitting, minutes - figures.Minutes));
                _wallClock += TimeSpan.FromMinutes(Sitting + 1);
            }
        }
        finally
        {
            Directory.Delete(_data, recursive: true);
        }
    }

    private void Sit(double length)
    {
        var level = figures.Level;
        using Host host = pictures == null
            ? new HeadlessHost(seed, _wallClock, _data)
            : new DesktopHost(new DesktopOptions { Data = _data, IsHidden = true, Size = (1280, 720) });
        ContentTypes.Add(typeof(GameCore).Assembly);
        Scenes.Load(ConstDefaults.SceneName.AppStart).Forget();
        LoadingScreenController? screen;
        while ((screen = Scenes.Find<LoadingScreenController>()) == null)
            Run(host, 1);
        while (screen.Object.Active)
            Run(host, 1);

        var game = GameCore.Instance;
        figures.Listen(game);
        if (figures.Minutes > 0 && game.BattleManager.Progression.Level == level)
            figures.Restarts++;
        figures.Level = game.BattleManager.Progression.Level;

        var player = new Player(seed + (int)figures.Minutes, figures);
        for (var end = figures.Minutes + length; figures.Minutes < end - 1e-6; figures.Minutes += Player.Pause / 60.0 / 60)
        {
            player.Decide();
            Run(host, Player.Pause);
            TakePicture(host);
            if (figures.Minutes >= _nextWeighing)
                figures.Weigh((int)_nextWeighing++);
        }
        player.LetGo();
        Application.Quit();
        Run(host, 1);
        figures.Errors += Log.Errors;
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
        window.SavePicture(Path.Combine(pictures!, $"{figures.Minutes * 60:0000}.png"));
    }
}
