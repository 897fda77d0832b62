namespace Embermoor.Services.Platform.Reminders;

public readonly record struct PushNotificationDisableEvent(string Id, string PushTime) : IEvent;
public readonly record struct PushNotificationOpenEvent(string Id, string PushTime) : IEvent;
public readonly record struct PushNotificationSendEvent(string Id, string PushTime) : IEvent;
public readonly record struct PushNotificationShownEvent(string Id, string PushTime) : IEvent;
public readonly record struct PushNotificationWorksEvent(string Id, string PushTime) : IEvent;
