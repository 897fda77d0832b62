namespace Embermoor.Services.Platform.Reminders;

public interface IPushProvider
{
    /// <summary>False if the player has switched the game's notifications off in the system.</summary>
    bool AreNotificationsEnabled => true;

    /// <summary>Cancels all scheduled reminders.</summary>
    void Reset(string gameName);

    void SchedulePush(string id, string title, string description, DateTimeOffset time, string identifier);
}

/// <summary>Only writes reminders to the log, since a desktop shows nothing for a game that is closed.</summary>
public sealed class PushProviderMock : IPushProvider
{
    public void Reset(string gameName) => Debug.Log($"Reminders of {gameName} cancelled");

    public void SchedulePush(string id, string title, string description, DateTimeOffset time, string identifier) =>
        Debug.Log($"Reminder {id} for {time:yyyy-MM-dd HH:mm}: {title} - {description}");
}
