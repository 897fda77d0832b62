using Embermoor.Core.Startup;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Waves.Views;

/// <summary>
/// Base class of the views after a checkpoint or a death. <see cref="MobsWaveWindow"/> shows and hides them, and pauses the game meanwhile.
/// </summary>
public abstract class MobsWaveScreenView : FramedPopUp
{
    protected static MobsWaveWindow Window => MobsWaveWindow.Instance;
    protected static MobsWavesManager Waves => GameCore.Instance.MobsWavesManager;
    protected static EventManager EventManager => GameCore.Instance.EventManager;

    /// <param name="then">Is told whether the advert was watched, and the reward paid.</param>
    protected void DoubleRewardForAdvert(Action<bool> then) => GameCore.Instance.AdvertisementManager.TryToShowRewarded(
        AdvertisementManager.VideoRewarded,
        isWatched =>
        {
            if (isWatched)
                Waves.CollectExtraReward();

            if (!IsDestroyed)
                then(isWatched);
        },
        AdvertisingPlacementType.MobWavesDoubleReward, TypeReward.Unknown, 1);
}
