using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Badges;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Shop.Badges;

/// <summary>A badge that disappears when one of the listed windows is opened.</summary>
public class NotificationByWindowName : Notification
{
    [Content] private List<string> _windowNames = [];

    protected override void Subscribe() => GameCore.Instance.EventManager.SubscribeTo<BattleShowWindowEvent>(OnShowBattleWindow);

    private void OnShowBattleWindow(BattleShowWindowEvent e)
    {
        if (_windowNames.Contains(e.WindowData.WindowName))
            SetActive(false);
    }
}

/// <summary>The badge on the shop's button. It is on while any badge inside the shop is on, and red if one of those is red.</summary>
public sealed class ShopNotification : NotificationByWindowName
{
    private ShopViewManager _summary = null!;

    protected override void Subscribe()
    {
        base.Subscribe();
        _summary = GameCore.Instance.ShopViewManager;
        _summary.HasAnyNotificationEnabled.AddListenerWithInvoke(ValidateNotification);
        _summary.HasRedNotifications.AddListenerWithInvoke(ValidateColor);
        HasChanges += OnChanges;
    }

    protected override void Unsubscribe()
    {
        _summary.HasAnyNotificationEnabled.RemoveListener(ValidateNotification);
        _summary.HasRedNotifications.RemoveListener(ValidateColor);
    }

    private void ValidateNotification(bool isOn)
    {
        if (isOn != IsActive)
            SetActive(isOn);
    }

    private void ValidateColor(bool isRed) => SetViewColor(isRed ? NotificationIconColor.Red : NotificationIconColor.Green);

    private void OnChanges()
    {
        ValidateNotification(_summary.HasAnyNotificationEnabled.Value);
        ValidateColor(_summary.HasRedNotifications.Value);
    }
}

/// <summary>Combines the badges of all sections inside the shop into one state for the badge on the shop's button.</summary>
public sealed class ShopNotificationsHandler : Component
{
    private readonly HashSet<Notification> _notifications = [];

    public event Action? Changed;

    /// <summary>Adds all badges below this object to those that are combined.</summary>
    public void Watch(SceneObject root)
    {
        foreach (var badge in root.GetAllInChildren<Notification>(inactiveToo: true).Where(_notifications.Add))
            badge.HasChanges += RefreshNotifications;

        RefreshNotifications();
    }

    private void RefreshNotifications()
    {
        var summary = GameCore.Instance.ShopViewManager;
        summary.HasRedNotifications.Value = _notifications.Any(badge => badge is { IsActive: true, Color: NotificationIconColor.Red });
        summary.HasAnyNotificationEnabled.Value = _notifications.Any(badge => badge is { IsActive: true, IsLive: true });
        Changed?.Invoke();
    }
}
