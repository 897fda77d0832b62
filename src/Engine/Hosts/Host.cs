using R3;

namespace Embermoor.Engine;

/// <summary>Runs the engine. Game code never asks which host it runs on.</summary>
public abstract class Host : IDisposable
{
    private readonly SynchronizationContext? _before = SynchronizationContext.Current;
    private bool _closed;

    protected Host()
    {
        Runtime = new Runtime();
        Runtime.Open(Runtime);
        SynchronizationContext.SetSynchronizationContext(Runtime.MainThread);
        ObservableSystem.DefaultFrameProvider = Runtime.Streams.Update;
        ObservableSystem.DefaultTimeProvider = Runtime.Time.Game;
        ObservableSystem.RegisterUnhandledExceptionHandler(error => Log.Exception(error));
    }

    private protected Runtime Runtime { get; }

    /// <summary>Tells everyone, destroys all scenes and ends the engine. Nothing runs afterwards.</summary>
    public virtual void Dispose()
    {
        if (_closed)
            return;
        _closed = true;
        Application.Quitting();
        Runtime.Close();
        SynchronizationContext.SetSynchronizationContext(_before);
    }
}
