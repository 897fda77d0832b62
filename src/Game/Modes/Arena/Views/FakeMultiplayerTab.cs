using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Arena.Views;

/// <summary>The two pages of the arena's window. Each fills itself when it is shown.</summary>
public sealed class FakeMultiplayerTab : Component
{
    private const int MainPage = 0, LeaderboardPage = 1;

    [Content(Required = true)] private TabBar _tabs = null!;

    /// <summary>One on each page, so that a winner who is shown the leaderboard can go on from there.</summary>
    [Content(Required = true)] private List<Button> _startBattleButtons = null!;

    public void ShowMainView() => _tabs.Select(MainPage);
    public void ShowLeaderboard() => _tabs.Select(LeaderboardPage);

    /// <summary>Goes from the leaderboard to the main page, or closes the window.</summary>
    public void CloseView()
    {
        if (_tabs.SelectedIndex == LeaderboardPage)
            ShowMainView();
        else
            HideRequest();
    }

    protected override void OnCreated() => _startBattleButtons.ForEach(button => button.OnClick += StartBattle);

    private static void HideRequest() => GameCore.Instance.EventManager.PushEvent<HideActiveBattleWindowEvent>();

    private static void StartBattle()
    {
        ArenaController.Instance.StartBattle();
        HideRequest();
    }
}
