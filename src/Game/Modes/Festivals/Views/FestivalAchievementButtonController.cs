using Embermoor.Core.Startup;
using Embermoor.Meta.Statistics;
using Embermoor.UI.Badges;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Festivals.Views;

public sealed class FestivalAchievementButtonController : OpenBattleWindowButton<FestivalAchievementsWindowData>;

/// <summary>A badge that is shown while a challenge of the festival can be claimed.</summary>
public sealed class FestivalNotification : Notification
{
    private static bool HasReward => GameCore.Instance.FestivalManager.IsAvailableReward();
    private static StatisticsObserver Statistics => GameCore.Instance.StatisticsManager.StatisticsObserver;

    protected override void OnCreated()
    {
        SetActiveOnAwake(HasReward);
        base.OnCreated();
    }

    protected override void Subscribe()
    {
        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<GetFestivalAchievementEvent>(Refresh);
        events.SubscribeTo<FestivalNewDayStartedEvent>(Refresh);
        events.SubscribeTo<StartFestivalEvent>(Refresh);
        Statistics.OnChange += OnStatisticChanged;
    }

    protected override void Unsubscribe() => Statistics.OnChange -= OnStatisticChanged;

    private void OnStatisticChanged(GameStatistics statistic, string? parameter, int delta) => SetActive(HasReward);
    private void Refresh<TEvent>(TEvent e) => SetActive(HasReward);
}
