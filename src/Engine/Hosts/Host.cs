using R3;

namespace Embermoor.Engine;

/// <summary>Runs the engine. Game code never asks which host it runs on.</summary>
public abstract class Host : IDisposable
{
    private readonly SynchronizationContext? _before = SynchronizationContext.Current;
    private readonly HostServices _services;
    private bool _closed;

    /// <param name="data">The folder for everything the game writes; null for the system's default.</param>
    protected Host(string? data, bool isTest = false, bool isSimulated = false)
    {
        Runtime = new Runtime { IsSimulated = isTest || isSimulated };
        Runtime.Open(Runtime);
        try
        {
            _services = new HostServices(data, isTest);
        }
        catch
        {
            Runtime.Close();
            throw;
        }

        SynchronizationContext.SetSynchronizationContext(Runtime.MainThread);
        ObservableSystem.DefaultFrameProvider = Runtime.Streams.Update;
        ObservableSystem.DefaultTimeProvider = Runtime.Time.Game;
        ObservableSystem.RegisterUnhandledExceptionHandler(error => Log.Exception(error));
    }

    private protected Runtime Runtime { get; }

    /// <summary>Notifies all listeners, destroys all scenes and shuts the engine down. Nothing runs afterwards.</summary>
    public virtual void Dispose()
    {
        if (_closed)
            return;

        _closed = true;
        Application.Quitting();
        OnScenesDestroyed();
        _services.Dispose();
        Runtime.Close();
        SynchronizationContext.SetSynchronizationContext(_before);
    }

    /// <summary>While the log is still open.</summary>
    private protected virtual void OnScenesDestroyed() { }
}
