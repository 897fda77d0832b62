namespace Embermoor.Services.Platform;

/// <summary>Reminds players who are away. A desktop has no such reminders.</summary>
public sealed class PushNotificationManager
{
    public static PushNotificationManager Instance { get; } = new();

    public void Setup(EventManager eventManager, string identifier) { }

    public void ProcessAndSendNotifications() { }
}
