using Embermoor.Meta.Achievements;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    public required IReadOnlyList<AchievementData> AchievementDatas { get; init; }
}
