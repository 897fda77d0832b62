using Embermoor.Meta.LinearQuests;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    /// <summary>In the order of the chain.</summary>
    public required IReadOnlyList<LinearQuestData> LinearQuestDatas { get; init; }
}
