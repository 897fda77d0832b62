using Embermoor.Core.Startup;

namespace Embermoor.Core.Clocks;

public interface IPausable
{
    void PauseStateChanged(bool paused);
}

/// <summary>Counts who wants the game paused. Whoever sets true sets false later.</summary>
public sealed class PauseManager(IStateProvider state, ILog log, EventManager eventManager) : Manager(state, log, eventManager)
{
    private readonly List<IPausable> _listeners = [];
    private int _pauseSourceCount;
    private bool _isPaused;

    /// <summary>Listeners hear of every set, changed or not.</summary>
    public bool IsPaused
    {
        get => _isPaused;
        set
        {
            _pauseSourceCount += value ? 1 : -1;
            _isPaused = value || (_isPaused && _pauseSourceCount > 0);
            // A copy: listeners may leave while they are told.
            foreach (var listener in _listeners.ToArray())
            {
                if (_listeners.Contains(listener))
                    listener.PauseStateChanged(_isPaused);
            }
        }
    }

    /// <summary>Pauses the game until what it returns is disposed, however often that happens.</summary>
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
