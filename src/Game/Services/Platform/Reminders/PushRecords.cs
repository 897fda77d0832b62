using Embermoor.Core.Balance;

namespace Embermoor.Services.Platform.Reminders;

/// <summary>Priority and cooldown of a reminder. Reminders without this record are never scheduled.</summary>
[SheetPageRef("PushPriority")]
public sealed class PushPriority
{
    public required string Id { get; init; }

    /// <summary>Decides between reminders that are too close to each other. The smaller number wins.</summary>
    public int Priority { get; init; }

    /// <summary>The least time in seconds from a notification with this reminder to the next one with the same reminder.</summary>
    public long CoolDown { get; init; }
}

/// <summary>A planned reminder.</summary>
public sealed record PushData(string Id, DateTimeOffset Date, int Priority);

/// <summary>A reminder that was due, with the last time when it was.</summary>
public sealed record PushState(string Id, DateTimeOffset Date);
