using Embermoor.Meta.Account;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    /// <summary>A row for each level, from level 1.</summary>
    public required IReadOnlyList<AccountProgressionData> AccountProgression { get; init; }
}
