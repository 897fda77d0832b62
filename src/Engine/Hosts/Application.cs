namespace Embermoor.Engine;

/// <summary>The application's life cycle: pausing and quitting.</summary>
public static class Application
{
    /// <summary>True once quitting has begun; nothing new should be created then.</summary>
    public static bool IsQuitting => !Runtime.IsRunning || Runtime.Current.IsQuitting;

    public static bool IsPaused => Runtime.Current.IsPaused;

    /// <summary>Raised before components are notified.</summary>
    public static event Action? OnQuitting
    {
        add => Runtime.Current.QuitHandlers += value;
        remove => Runtime.Current.QuitHandlers -= value;
    }

    public static event Action<bool>? OnPaused
    {
        add => Runtime.Current.PauseHandlers += value;
        remove => Runtime.Current.PauseHandlers -= value;
    }

    /// <summary>Ends the game after this frame.</summary>
    public static void Quit() => Runtime.Current.QuitRequested = true;

    internal static void Pause(bool paused)
    {
        var run = Runtime.Current;
        if (run.IsPaused == paused)
            return;
        run.IsPaused = paused;
        Guard(() => run.PauseHandlers?.Invoke(paused));
        foreach (var component in run.World.AllCreated())
            component.Pause(paused);
        if (paused)
        {
            Preferences.Flush();
            Audio.Pause();
        }
        else
            Audio.Resume();
    }

    internal static void Quitting()
    {
        var run = Runtime.Current;
        run.IsQuitting = true;
        Guard(() => run.QuitHandlers?.Invoke());
        foreach (var component in run.World.AllCreated())
            component.Quit();
        foreach (var scene in run.World.ScenesInOrder())
            foreach (var root in scene.RootList)
                root.Destroy();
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
