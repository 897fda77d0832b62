using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Arena.Views;

public sealed class FakeMultiplayerWindow : FramedWindow<FakeMultiplayerWindowData>
{
    [Content(Required = true)] private FakeMultiplayerTab _tab = null!;

    protected override void ProcessShow()
    {
        base.ProcessShow();
        if (WindowData!.StartFromLeaderboard)
            _tab.ShowLeaderboard();
        else
            _tab.ShowMainView();
    }

    protected override void OnCloseRequested() => _tab.CloseView();
}
