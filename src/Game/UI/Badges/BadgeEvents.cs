namespace Embermoor.UI.Badges;

public readonly record struct ShopButtonNotificationEvent(bool HasNotification, NotificationIconColor Color) : IEvent;
