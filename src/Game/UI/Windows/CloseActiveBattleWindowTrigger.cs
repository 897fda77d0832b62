using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Windows;

/// <summary>
/// Closes the open window when the button on the same object is clicked. For buttons outside of the window, such as a clear backdrop.
/// </summary>
public sealed class CloseActiveBattleWindowTrigger : Component
{
    [Content(Required = true)] private Button _backgroundCloseButton = null!;

    protected override void OnStarted() =>
        _backgroundCloseButton.OnClick += GameCore.Instance.EventManager.PushEvent<HideActiveBattleWindowEvent>;
}
