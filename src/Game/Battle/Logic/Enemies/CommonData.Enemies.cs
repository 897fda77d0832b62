using Embermoor.Battle.Logic.Enemies;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    public required EntityLookup<EnemyCommonData> Enemies { get; init; }
    public required IReadOnlyList<MobsTagsData> MobsTagsData { get; init; }
}
