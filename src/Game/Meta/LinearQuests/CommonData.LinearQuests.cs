using Embermoor.Meta.LinearQuests;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    /// <summary>The quests of the chain, in the order in which the player gets them.</summary>
    public required IReadOnlyList<LinearQuestData> LinearQuestDatas { get; init; }
}
