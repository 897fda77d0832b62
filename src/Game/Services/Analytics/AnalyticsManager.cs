using Embermoor.Core.Startup;

namespace Embermoor.Services.Analytics;

public interface IAnalyticsManager
{
    /// <summary>How often the game has been started, this time included.</summary>
    int RunNumber { get; }
}

/// <summary>Counts the player's sessions.</summary>
public sealed class AnalyticsManager(IStateProvider state, ILog log, EventManager eventManager)
    : StateManager<AnalyticsManagerState>(state, log, eventManager), IAnalyticsManager
{
    private bool _isSessionCounted;

    public int RunNumber => _state.SessionNumber;

    public override void Dispose() => EventManager.UnSubscribeFrom<GameStartedEvent>(OnGameStarted);

    protected override void CreateNewState() => _state = new AnalyticsManagerState();

    protected override void OnStateLoaded() => EventManager.SubscribeTo<GameStartedEvent>(OnGameStarted);

    private void OnGameStarted(GameStartedEvent e)
    {
        if (_isSessionCounted)
            return;

        _isSessionCounted = true;
        _state.SessionNumber++;
        Save();
    }
}

public sealed class AnalyticsManagerState : TrackingState
{
    public int SessionNumber { get; set; }
}
