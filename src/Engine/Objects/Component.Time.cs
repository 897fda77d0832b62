namespace Embermoor.Engine;

public abstract partial class Component
{
    /// <summary>Real time for what lies on a screen canvas or a window's stage, game time for everything else.</summary>
    public Clock Clock => GetInParents<IHasClock>()?.Clock ?? Clock.Game;

    /// <summary>Waits on the component's clock.</summary>
    public ValueTask Delay(double seconds, CancellationToken token = default) => Frame.Delay(seconds, Clock, token);

    /// <summary>Calls once after a time; ends with the component.</summary>
    public IDisposable After(double seconds, Action call, Clock? clock = null) => (clock ?? Clock).After(seconds, call, this);

    /// <summary>Calls after every full period; ends with the component.</summary>
    public IDisposable Every(double seconds, Action call, Clock? clock = null) => (clock ?? Clock).Every(seconds, call, this);

    /// <summary>
    /// Runs an async method that ends when the component stops being live. It runs at once to its first wait; on an
    /// inactive object it does not start.
    /// </summary>
    public void Run(Func<CancellationToken, Task> routine)
    {
        if (IsLive)
            routine(WhileActive).Forget(this);
    }
}

/// <summary>Decides which clock the components at and below it use.</summary>
internal interface IHasClock
{
    Clock Clock { get; }
}
