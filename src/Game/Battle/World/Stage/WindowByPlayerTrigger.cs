using Embermoor.UI.Windows;

namespace Embermoor.Battle.World.Stage;

/// <summary>A zone that opens a window each time the hero comes in and stops.</summary>
public abstract class WindowByPlayerTrigger : StandingTrigger
{
    protected abstract IWindowData WindowData { get; }

    protected override void OnStarted()
    {
        base.OnStarted();
        EventManager.SubscribeTo<BattleShowWindowEvent>(OnWindowAsked);
    }

    protected override void OnPlayerStands() => EventManager.PushEvent(new BattleShowWindowEvent(WindowData));

    /// <summary>
    /// Waits until the hero stops in the zone again if the player opens a menu there. Otherwise the zone's window would follow when he
    /// closes that.
    /// </summary>
    private void OnWindowAsked(BattleShowWindowEvent e)
    {
        if (e.WindowData.Priority is WindowPriority.Menu or WindowPriority.Adventure)
            WaitForNextStop();
    }
}

/// <summary>A zone that opens a window of this type. For window data without arguments.</summary>
public abstract class WindowByPlayerTrigger<T> : WindowByPlayerTrigger where T : IWindowData, new()
{
    protected override IWindowData WindowData => new T();
}
