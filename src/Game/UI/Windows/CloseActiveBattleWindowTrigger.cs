using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Windows;

/// <summary>Lets a button that belongs to no window, such as a clear backdrop, close the one that is open.</summary>
public sealed class CloseActiveBattleWindowTrigger : Component
{
    [Content(Required = true)] private Button _backgroundCloseButton = null!;

    protected override void OnStarted() =>
        _backgroundCloseButton.OnClick += GameCore.Instance.EventManager.PushEvent<HideActiveBattleWindowEvent>;
}
