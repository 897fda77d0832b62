using System.Globalization;
using Embermoor.Engine;

namespace Embermoor.Services.Platform.Reminders;

/// <summary>A phone's notifications, as far as the game needs them. A desktop has none.</summary>
public interface INotificationService
{
    bool AreEnabled { get; }

    /// <summary>The notification from which the player opened the game. Null if he opened it in another way.</summary>
    (int Id, string Data)? OpenedFrom { get; }

    void CancelAll();
    void RegisterChannel(string id, string name, string description);
    void Schedule(string channel, LocalNotification notification);
}

/// <param name="Data">Returned by <see cref="INotificationService.OpenedFrom"/> if the player opens the notification.</param>
public sealed record LocalNotification(string Title, string Text, string SmallIcon, string LargeIcon, DateTimeOffset FireTime, string Data);

/// <param name="started">When this run of the game began.</param>
public sealed class PushProviderAndroid(INotificationService service, EventManager events, DateTimeOffset started) : IPushProvider
{
    private const string SmallIcon = "notification_small_icon", LargeIcon = "notification_icon_0";
    private const int HoursBetweenRepeats = 4;

    private int _lastOpenedId;

    public bool AreNotificationsEnabled => service.AreEnabled;

    public void Reset(string gameName)
    {
        service.CancelAll();
        service.RegisterChannel(gameName, gameName, gameName + " Notifications");
        if (service.OpenedFrom is not { } opened || opened.Id == _lastOpenedId || opened.Data.Split('&') is not [var id, var time])
            return;

        _lastOpenedId = opened.Id;
        events.PushEvent(new PushNotificationOpenEvent(id, time));
    }

    public void SchedulePush(string id, string title, string description, DateTimeOffset time, string identifier)
    {
        var key = "pushDate_" + title;
        var isRepeat = DateTimeOffset.TryParse(Preferences.GetText(key), CultureInfo.InvariantCulture, out var last)
            && last < started && time < last.AddHours(HoursBetweenRepeats);
        Preferences.SetText(key, time.ToString(CultureInfo.InvariantCulture));
        if (isRepeat)
            return;

        var data = $"{id}&{PushNotificationManager.TimeText(time)}";
        service.Schedule(identifier, new LocalNotification(title, description, SmallIcon, LargeIcon, time, data));
    }
}
