using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Windows;

/// <summary>Opens a window when the button on the same object is clicked.</summary>
public abstract class OpenBattleWindowButton : Component
{
    protected abstract IWindowData WindowData { get; }

    protected virtual void ButtonPressed() => ShowWindow(WindowData);

    protected virtual void ShowWindow(IWindowData data) => GameCore.Instance.EventManager.PushEvent(new BattleShowWindowEvent(data));

    protected override void OnCreated() => Get<Button>()!.OnClick += ButtonPressed;
}

/// <summary>Opens a window whose data have no arguments.</summary>
public abstract class OpenBattleWindowButton<T> : OpenBattleWindowButton where T : IWindowData, new()
{
    protected override IWindowData WindowData => new T();
}
