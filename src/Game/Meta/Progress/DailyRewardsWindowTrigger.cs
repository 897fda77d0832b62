using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Progress;

/// <summary>Shows the login reward that waits when the hero comes home on his feet.</summary>
public sealed class DailyRewardsWindowTrigger : Component
{
    protected override void OnCreated() => GameCore.Instance.EventManager.SubscribeTo<ReturnToBaseEvent>(_ => TryToShowWindow());

    private void TryToShowWindow()
    {
        var (game, modes) = (GameCore.Instance, GameCore.Instance.BattleModeManager);
        if (!IsLive || modes.IsResultDue || !modes.IsComingHome || !TabsTypes.DailyRewards.IsUnlockedByLevel())
            return;

        if (game.DailyRewardsRegularManager.CurrentCalendar.GetAvailableDayNumber() >= 0)
            game.EventManager.PushEvent(new BattleShowWindowEvent(new ProgressionFeaturesUnitedWindowData(TabsTypes.DailyRewards)));
    }
}
