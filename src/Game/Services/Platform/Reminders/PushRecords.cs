using Embermoor.Core.Balance;

namespace Embermoor.Services.Platform.Reminders;

/// <summary>A reminder without one is never planned.</summary>
[SheetPageRef("PushPriority")]
public sealed class PushPriority
{
    public required string Id { get; init; }

    /// <summary>The smaller number wins a clash.</summary>
    public int Priority { get; init; }

    /// <summary>Seconds after it was due in which it doesn't come again.</summary>
    public long CoolDown { get; init; }
}

/// <summary>A planned reminder.</summary>
public sealed record PushData(string Id, DateTimeOffset Date, int Priority);

/// <summary>When a reminder was due last.</summary>
public sealed record PushState(string Id, DateTimeOffset Date);
