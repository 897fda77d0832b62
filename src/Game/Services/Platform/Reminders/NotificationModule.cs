using Embermoor.Engine;

namespace Embermoor.Services.Platform.Reminders;

/// <summary>
/// Where a platform would schedule notifications for fixed times of day. The game has none:
/// its reminders depend on the player's progress and come from <see cref="PushNotificationManager"/>.
/// </summary>
public abstract class NotificationModule
{
    public virtual void Initialize() { }
    public virtual void CleanNotifications(IReadOnlyList<NotificationConfig> notifications) { }
    public virtual void UpdateNotifications(IReadOnlyList<NotificationConfig> notifications) { }
}

public sealed class EmptyNotificationModule : NotificationModule;

public sealed class NotificationConfig : Asset
{
    public int ID { get; set; }
    public int Hour { get; set => field = Math.Clamp(value, 0, 23); }
    public int Minute { get; set => field = Math.Clamp(value, 0, 59); }
    public int Cooldown { get; set; }
    public string TitleKey { get; set; } = "";
    public string TextKey { get; set; } = "";
}
