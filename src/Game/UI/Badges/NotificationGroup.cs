using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Unlocks;

namespace Embermoor.UI.Badges;

/// <summary>Shows on a menu's button whether a button inside the menu has a badge. Badges of locked features don't count.</summary>
public sealed class NotificationGroup : Component
{
    [Content(Required = true)] private LevelsToUnlockIcons _levelsToUnlockIcons = null!;
    [Content] private List<NotificationComponents> _notifications = [];

    /// <summary>Shown while any of the badges is active. If this is empty, the badge of the shop's button is set instead.</summary>
    [Content] private SceneObject? _notificationObject = null;

    public bool IsActiveNotification(NotificationComponents entry) =>
        entry.Notification.IsActive && _levelsToUnlockIcons.IsUnlocked(entry.Button.BattleWindowType);

    public bool HasActiveNotifications() => _notifications.Exists(IsActiveNotification);

    public bool HasNotificationOfColor(NotificationIconColor color) =>
        _notifications.Exists(entry => IsActiveNotification(entry) && entry.Notification.Color == color);

    public void ToggleNotification()
    {
        if (_notificationObject != null)
        {
            _notificationObject.Active = HasActiveNotifications();
            return;
        }

        var color = HasNotificationOfColor(NotificationIconColor.Red) ? NotificationIconColor.Red : NotificationIconColor.Green;
        GameCore.Instance.EventManager.PushEvent(new ShopButtonNotificationEvent(HasActiveNotifications(), color));
    }

    protected override void OnStarted()
    {
        _notifications.ForEach(entry => entry.Notification.HasChanges += ToggleNotification);
        GameCore.Instance.EventManager.SubscribeTo<LevelChangedEvent>(OnLevelChanged);
        ToggleNotification();
    }

    protected override void OnDestroyed() => _notifications.ForEach(entry => entry.Notification.HasChanges -= ToggleNotification);

    private void OnLevelChanged(LevelChangedEvent e) => ToggleNotification();
}

[Content]
public sealed class NotificationComponents
{
    [Content(Required = true)] public ButtonOpenerWindow Button { get; set; } = null!;
    [Content(Required = true)] public Notification Notification { get; set; } = null!;
}
