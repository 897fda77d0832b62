using Embermoor.Core.Startup;
using Embermoor.Meta.Statistics;
using Embermoor.UI.Badges;

namespace Embermoor.Meta.Achievements.Views;

/// <summary>The badge that shows while the reward of an achievement can be claimed.</summary>
public sealed class AchievementsNotification : Notification
{
    private static AchievementManager Achievements => GameCore.Instance.AchievementManager;
    private static StatisticsObserver Statistics => GameCore.Instance.StatisticsManager.StatisticsObserver;

    protected override void OnCreated()
    {
        SetActiveOnAwake(Achievements.HasRewardToClaim);
        base.OnCreated();
    }

    protected override void Subscribe()
    {
        Statistics.OnChange += OnStatisticChanged;
        Achievements.OnComplete += Refresh;
    }

    protected override void Unsubscribe()
    {
        Statistics.OnChange -= OnStatisticChanged;
        Achievements.OnComplete -= Refresh;
    }

    private void OnStatisticChanged(GameStatistics statistic, string? parameter, int delta) => Refresh(statistic);
    private void Refresh(GameStatistics statistic) => SetActive(Achievements.HasRewardToClaim);
}
