using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Economy.Rewards;

/// <summary>Grants rewards. The shop uses this interface of the <see cref="RewardsManager"/>.</summary>
public interface IRewardGiver
{
    IItemCatalogue Items { get; }

    /// <param name="placement">The name under which reports list the source of the reward.</param>
    void ApplyReward(RewardItems reward, string placement, RewardAcquiringSource source);
}
