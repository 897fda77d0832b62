using Embermoor.Core.Startup;

namespace Embermoor.Core.Clocks;

public interface IPausable
{
    void PauseStateChanged(bool paused);
}

/// <summary>
/// Tells listeners whether the game is paused. Callers are counted: each one that sets <see cref="IsPaused"/> to true must set it to false
/// later.
/// </summary>
public sealed class PauseManager(IStateProvider state, ILog log, EventManager eventManager) : Manager(state, log, eventManager)
{
    private readonly List<IPausable> _listeners = [];
    private int _pauseSourceCount;
    private bool _isPaused;

    /// <summary>Whether the game is paused. Every assignment notifies all listeners, even if the value stays the same.</summary>
    public bool IsPaused
    {
        get => _isPaused;
        set
        {
            _pauseSourceCount += value ? 1 : -1;
            _isPaused = value || (_isPaused && _pauseSourceCount > 0);
            // A copy, since listeners may be removed while they are notified.
            foreach (var listener in _listeners.ToArray())
            {
                if (_listeners.Contains(listener))
                    listener.PauseStateChanged(_isPaused);
            }
        }
    }

    /// <summary>Pauses the game until the returned object is disposed. Disposing it more than once does nothing.</summary>
    public PauseHold Hold() => new(this);

    public void AddListener(IPausable listener, bool subscribeSilently = false)
    {
        _listeners.Add(listener);
        if (!subscribeSilently)
            listener.PauseStateChanged(_isPaused);
    }

    public void RemoveListener(IPausable listener) => _listeners.Remove(listener);

    public override void Dispose() => _listeners.Clear();
}

public sealed class PauseHold : IDisposable
{
    private PauseManager? _manager;

    internal PauseHold(PauseManager manager) => (_manager = manager).IsPaused = true;

    public void Dispose()
    {
        if (_manager is not { } manager)
            return;

        _manager = null;
        manager.IsPaused = false;
    }
}
