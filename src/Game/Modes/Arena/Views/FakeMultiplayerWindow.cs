using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Arena.Views;

public sealed class FakeMultiplayerWindow : FramedWindow<FakeMultiplayerWindowData>
{
    [Content(Required = true)] private FakeMultiplayerTab _tab = null!;

    protected override void ProcessShow()
    {
        base.ProcessShow();
        if (WindowData!.StartFromLeaderboard && !GameCore.Instance.FakeMultiplayerManager.HasCompletedRewardRequirements())
            _tab.ShowLeaderboard();
        else
            _tab.ShowMainView();
    }

    protected override void OnCloseRequested() => _tab.CloseView();
}
