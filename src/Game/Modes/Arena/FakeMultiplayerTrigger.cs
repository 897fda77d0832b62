using Embermoor.Battle.World.Stage;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Arena;

/// <summary>The arena master's zone. A winner comes back into it, and is shown the leaderboard first, unless a reward is due.</summary>
public sealed class FakeMultiplayerTrigger : PlayerTrigger
{
    private bool _startFromLeaderboard;

    protected override void OnStarted()
    {
        base.OnStarted();
        EventManager.SubscribeTo<FinishArenaBattle>(OnDuelFinished);
    }

    protected override void OnPlayerInTrigger()
    {
        base.OnPlayerInTrigger();
        EventManager.PushEvent(new BattleShowWindowEvent(new FakeMultiplayerWindowData(_startFromLeaderboard)));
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
