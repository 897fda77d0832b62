using Embermoor.Services.Platform.Reminders;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    public IReadOnlyList<PushPriority> PushPriorities { get; init; } = [];
}
