using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Progress;

/// <summary>Shows the login reward that waits when the hero comes home.</summary>
public sealed class DailyRewardsWindowTrigger : Component
{
    protected override void OnCreated() => GameCore.Instance.EventManager.SubscribeTo<ReturnToBaseEvent>(TryToShowWindow);

    private void TryToShowWindow(ReturnToBaseEvent e)
    {
        if (!IsLive || !TabsTypes.DailyRewards.IsUnlockedByLevel())
            return;

        var game = GameCore.Instance;
        if (game.DailyRewardsRegularManager.CurrentCalendar.GetAvailableDayNumber() >= 0)
            game.EventManager.PushEvent(new BattleShowWindowEvent(new ProgressionFeaturesUnitedWindowData(TabsTypes.DailyRewards)));
    }
}
