using Embermoor.Battle.World.Stage;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Arena;

/// <summary>
/// The trigger zone of the arena master, which opens the arena's window. After a won duel the window starts with the leaderboard,
/// unless a reward is due.
/// </summary>
public sealed class FakeMultiplayerTrigger : WindowByPlayerTrigger
{
    private bool _startFromLeaderboard;

    protected override IWindowData WindowData => new FakeMultiplayerWindowData(_startFromLeaderboard);

    protected override void OnStarted()
    {
        base.OnStarted();
        EventManager.SubscribeTo<FinishArenaBattle>(OnDuelFinished);
    }

    protected override void OnPlayerStands()
    {
        base.OnPlayerStands();
        _startFromLeaderboard = false;
    }

    private void OnDuelFinished(FinishArenaBattle e) => _startFromLeaderboard = e.HasPlayerWin;
}

public sealed record FakeMultiplayerWindowData(bool StartFromLeaderboard) : IWindowData
{
    public string WindowName => "FakeMultiplayerWindow";
    public WindowType Type => WindowType.FakeMultiplayer;
    public WindowPriority Priority => WindowPriority.Adventure;
}
