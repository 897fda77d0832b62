using Embermoor.Battle.UI.Windows;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Windows;

/// <summary>Opens a window when the button beside it is clicked.</summary>
public abstract class OpenBattleWindowButton : Component
{
    protected abstract IWindowData WindowData { get; }

    protected override void OnCreated() => Get<Button>()!.OnClick += () => GameCore.Instance.EventManager.PushEvent(new BattleShowWindowEvent(WindowData));
}
