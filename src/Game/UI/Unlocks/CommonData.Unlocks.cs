using Embermoor.UI.Unlocks;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    public required IReadOnlyList<UnlockUIButtonsData> UnlockUIButtons { get; init; }
}
