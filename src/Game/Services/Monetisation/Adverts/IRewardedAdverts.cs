namespace Embermoor.Services.Monetisation.Adverts;

/// <summary>Shows rewarded adverts, for features that give something in return.</summary>
public interface IRewardedAdverts
{
    /// <param name="callback">Called exactly once; true if the reward is earned. Inside this call if no advert is shown.</param>
    /// <returns>False if no advert is available.</returns>
    bool TryToShowRewarded(
        string namePlacement, Action<bool>? callback, AdvertisingPlacementType placementType, TypeReward rewardType, long amount);
}
