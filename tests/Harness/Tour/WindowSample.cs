namespace Harness.Tour;

/// <summary>
/// Opens a window or pop-up in a believable state, for the tour and its pictures. All samples share one game of middle age, and each is
/// opened once for every language and screen width.
/// </summary>
public abstract class WindowSample
{
    private GameCore? _preparedGame;

    /// <summary>The class of the window's component.</summary>
    public abstract Type Window { get; }

    /// <summary>Names a further state of a window, such as "Empty". Null for its usual one.</summary>
    public virtual string? State => null;

    /// <summary>True for a pop-up that is the last step of the window that holds it.</summary>
    public virtual bool ClosesParent => false;

    public string Name => State == null ? Window.Name : $"{Window.Name}.{State}";

    /// <summary>Called with nothing open.</summary>
    public abstract Task Open(GameDriver driver);

    /// <summary>Escape, or the first choice where the frame can't be closed.</summary>
    public virtual Task Close(GameDriver driver) => driver.CloseTop();

    public void PrepareOnce(GameCore game)
    {
        if (_preparedGame == game)
            return;

        _preparedGame = game;
        Prepare(game);
    }

    /// <summary>Called once, before the first <see cref="Open"/>.</summary>
    protected virtual void Prepare(GameCore game) { }
}

public abstract class WindowSample<T> : WindowSample where T : Component
{
    public sealed override Type Window => typeof(T);
}
