using Embermoor.Engine;
using Embermoor.UI.Badges;

namespace Embermoor.Meta.Progress.Badges;

[Flags]
public enum NotificationType { None = 0, BattlePass = 1, DailyRewards = 2, DailyQuests = 4, Achievements = 8, All = 15 }

/// <summary>Shows a badge while something waits in one of the progress window's features, or in any of them.</summary>
public sealed class NotificationsChecker : Component
{
    private readonly List<NotificationChecker> _checkers = [];

    [Content] private NotificationType _notificationType = NotificationType.All;
    [Content(Required = true)] private Notification _notification = null!;

    protected override void OnStarted()
    {
        NotificationChecker[] all =
        [
            new AchievementNotificationChecker(), new BattlePassNotificationChecker(), new DailyRewardsNotificationChecker(),
            new DailyQuestsNotificationChecker(),
        ];
        foreach (var checker in all.Where(checker => _notificationType.HasFlag(checker.Type)))
        {
            _checkers.Add(Own(checker));
            checker.Init();
            checker.OnChange += UpdateNotification;
        }

        UpdateNotification();
    }

    private void UpdateNotification() => _notification.SetActive(_checkers.Exists(static checker => checker.Check()));
}
