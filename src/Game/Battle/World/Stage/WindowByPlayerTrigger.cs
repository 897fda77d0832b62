using Embermoor.UI.Windows;

namespace Embermoor.Battle.World.Stage;

/// <summary>A zone that opens a window each time the hero walks in.</summary>
public abstract class WindowByPlayerTrigger : PlayerTrigger
{
    protected abstract IWindowData WindowData { get; }

    protected override void OnPlayerInTrigger() => EventManager.PushEvent(new BattleShowWindowEvent(WindowData));
}

/// <summary>For a window whose record has no arguments.</summary>
public abstract class WindowByPlayerTrigger<T> : WindowByPlayerTrigger where T : IWindowData, new()
{
    protected override IWindowData WindowData => new T();
}
