using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Economy.Rewards;

/// <summary>For those who sell rewards.</summary>
public interface IRewardGiver
{
    IItemCatalogue Items { get; }

    /// <param name="placement">Where it was given, as reports name it.</param>
    void ApplyReward(RewardItems reward, string placement, RewardAcquiringSource source);
}
