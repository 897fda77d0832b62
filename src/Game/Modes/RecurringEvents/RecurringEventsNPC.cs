/*
 * Keeps the herald's mark in step with RecurringEventsManager and records that the player has seen
 * the event once they stand by him. Starts and ends of events, claimed rewards and changed
 * statistics all lead to UpdateNotification, which sets the mark from HasNotWatchedEvent. That
 * query also updates the challenges, so a refresh of the mark can save the state and push task
 * events.
 */
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Statistics;
using Embermoor.Modes.RecurringEvents.Views;
using Embermoor.UI.Unlocks;

namespace Embermoor.Modes.RecurringEvents;

/// <summary>
/// The herald, who opens the window of the recurring events. A mark over him shows that an event is new or a challenge can be claimed.
/// </summary>
public sealed class RecurringEventsNPC : WindowByPlayerTrigger<RecurringEventsAchievementsWindowData>
{
    [Content(Required = true)] private SceneObject _warningMark = null!;

    private StatisticsObserver? _statistics;

    private static RecurringEventsManager Manager => GameCore.Instance.RecurringEventsManager;

    protected override void OnCreated()
    {
        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<GetRecurringEventAchievementEvent>(UpdateNotification);
        events.SubscribeTo<CompleteRecurringInGameEvent>(UpdateNotification);
        events.SubscribeTo<StartRecurringInGameEvent>(UpdateNotification);
        _statistics = GameCore.Instance.StatisticsManager.StatisticsObserver;
        _statistics.OnChange += OnStatisticsChanged;
        Get<ActiveByLevelController>()!.LevelToUnlock = Manager.NpcActivationLevel;
        // An event may already be running when the herald is created, so the mark can't wait for
        // the first notification.
        UpdateNotification();
    }

    protected override void OnDestroyed() => _statistics?.OnChange -= OnStatisticsChanged;

    protected override void OnPlayerStands()
    {
        // Must come before the update, which would otherwise still count the event as new. The
        // mark stays on if a reward can be claimed.
        Manager.WatchEvent();
        UpdateNotification();
        base.OnPlayerStands();
    }

    protected override void OnPlayerExitTrigger()
    {
        base.OnPlayerExitTrigger();
        UpdateNotification();
    }

    private void OnStatisticsChanged(GameStatistics statistic, string? parameter, int delta) => UpdateNotification();
    private void UpdateNotification<TEvent>(TEvent e) => UpdateNotification();
    private void UpdateNotification() => _warningMark.Active = Manager.HasNotWatchedEvent();
}
