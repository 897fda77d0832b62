namespace Embermoor.Engine;

/// <summary>The application's life cycle: pausing and quitting.</summary>
public static class Application
{
    /// <summary>
    /// True once the scenes are being destroyed for good; nothing new should be created then. Still false in <see cref="OnQuitting"/> and
    /// in a component's <c>OnQuit</c>, where the whole game works as in any frame.
    /// </summary>
    public static bool IsQuitting => !Runtime.IsRunning || Runtime.Current.IsQuitting;

    public static bool IsPaused => Runtime.Current.IsPaused;

    /// <summary>
    /// Whether the application goes on while another window has the focus. It does until it says otherwise: whoever turns to another window
    /// during the start would find a black one later.
    /// </summary>
    public static bool RunsInBackground
    {
        get => Runtime.Current.RunsInBackground;
        set => Runtime.Current.RunsInBackground = value;
    }

    /// <summary>Raised before components are notified.</summary>
    public static event Action? OnQuitting
    {
        add => Runtime.Current.QuitHandlers += value;
        remove => Runtime.Current.QuitHandlers -= value;
    }

    /// <summary>Ends the game after this frame.</summary>
    public static void Quit() => Runtime.Current.QuitRequested = true;

    internal static void Pause(bool paused)
    {
        var run = Runtime.Current;
        if (run.IsPaused == paused)
            return;

        run.IsPaused = paused;
        foreach (var component in run.World.AllCreated())
            component.Pause(paused);
        if (paused)
        {
            Preferences.Flush();
            Audio.Pause();
        }
        else
        {
            Audio.Resume();
        }
    }

    /// <summary>Objects that are kept across scenes hear of it last, so they can save what the others have handed over.</summary>
    internal static void Quitting()
    {
        var run = Runtime.Current;
        Guard(() => run.QuitHandlers?.Invoke());
        foreach (var component in run.World.AllCreated())
            component.Quit();

        run.IsQuitting = true;
        foreach (var scene in run.World.ScenesInOrder())
        {
            foreach (var root in scene.RootList)
                root.Destroy();
        }

        run.World.DestroyPending();
    }

    private static void Guard(Action call)
    {
        try
        {
            call();
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}
