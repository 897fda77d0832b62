using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Progress;

/// <summary>Shows the login reward that waits when the hero comes home. If he has fallen, he gets up first.</summary>
public sealed class DailyRewardsWindowTrigger : Component
{
    protected override void OnCreated() => GameCore.Instance.EventManager.SubscribeTo<ReturnToBaseEvent>(_ => TryToShowWindow());

    private void TryToShowWindow()
    {
        var game = GameCore.Instance;
        if (!IsLive || game.BattleModeManager.IsResultDue || !TabsTypes.DailyRewards.IsUnlockedByLevel())
            return;

        if (game.DailyRewardsRegularManager.CurrentCalendar.GetAvailableDayNumber() >= 0)
            ShowWindowAsync(game).Forget(this);
    }

    private async Task ShowWindowAsync(GameCore game)
    {
        if (!IsUp())
            await Frame.Until(IsUp, UntilDestroyed);
        game.EventManager.PushEvent(new BattleShowWindowEvent(new ProgressionFeaturesUnitedWindowData(TabsTypes.DailyRewards)));

        bool IsUp() => game.BattleManager.Player.BaseHealthCharacteristic is { IsAlive: true, IsRising: false };
    }
}
