using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Arena.Views;

public sealed class FakeMultiplayerWindow : FramedWindow<FakeMultiplayerWindowData>
{
    [Content(Required = true)] private FakeMultiplayerTab _tab = null!;

    /// <summary>Whether the window shows the ranking after a duel. Then there is no page to which closing it would go back.</summary>
    private bool _hasOpenedOnLeaderboard;

    protected override void ProcessShow()
    {
        base.ProcessShow();
        _hasOpenedOnLeaderboard =
            WindowData!.StartFromLeaderboard && !GameCore.Instance.FakeMultiplayerManager.HasCompletedRewardRequirements();
        if (_hasOpenedOnLeaderboard)
            _tab.ShowLeaderboard();
        else
            _tab.ShowMainView();
    }

    protected override void OnCloseRequested()
    {
        if (_hasOpenedOnLeaderboard)
            base.OnCloseRequested();
        else
            _tab.CloseView();
    }
}
