using Embermoor.Battle.Logic.Offers;
using Embermoor.Core.Collections;

namespace Embermoor.Battle.Logic.LuckyWheel;

/// <summary>One type of wheel. Contains one ability from each list, and all currency rewards.</summary>
internal sealed class Wheel(IReadOnlyList<LuckyWheelItemData> items)
{
    private readonly LuckyWheelItemData[] _money = [.. items.Where(item => item.RewardType != RewardType.Ability)];

    private readonly BaseRandomEntityProvider<LuckyWheelItemData>[] _abilities =
    [
        .. items.Where(item => item.RewardType == RewardType.Ability).GroupBy(item => item.ListId).OrderBy(list => list.Key)
            .Select(list => new BaseRandomEntityProvider<LuckyWheelItemData>(list)),
    ];

    /// <summary>Chooses the prizes on a wheel for the visit with this number. Lists without a fitting ability are skipped.</summary>
    public IEnumerable<LuckyWheelItemData> GetItems(int stage, Random random) => _abilities
        .Select(list => RandomSelectUtils.SelectByWeight([.. list.Items.Where(item => item.Fits(stage))], random))
        .OfType<LuckyWheelItemData>()
        .Concat(_money.Where(item => item.Fits(stage)));

    public void RemoveAbility(string abilityId)
    {
        foreach (var list in _abilities)
            list.RemoveItem(item => item.Parameters[RewardItemBase.AbilityIdKey] == abilityId);
    }
}
