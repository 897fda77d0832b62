using Embermoor.Engine;
using Embermoor.Services.Monetisation.Adverts.Provider;

namespace Embermoor.Services.Monetisation.Adverts;

public sealed partial class AdvertisementManager
{
    private Timestamp _interstitialTimer;
    private bool _isShowingRewarded;

    /// <summary>
    /// Raised with true when a rewarded advert has been accepted, and with false when it is over. Input is blocked in between.
    /// </summary>
    public event Action<bool>? ShowingRewardedChanged;

    private bool SkipsRewarded => NoAdsEnabled
        || (BattlePassEnabled && AdvertisingCommonData is { HasBattlePassSkipRewarded: true })
        || (SubscriptionEnabled && AdvertisingCommonData is { HasSubscriptionSkipRewarded: true });

    private bool SkipsInterstitials => NoAdsEnabled
        || (BattlePassEnabled && AdvertisingCommonData is { HasBattlePassDisableInterstitials: true })
        || (SubscriptionEnabled && AdvertisingCommonData is { HasSubscriptionDisableInterstitials: true });

    /// <inheritdoc/>
    public bool TryToShowRewarded(
        string namePlacement, Action<bool>? callback, AdvertisingPlacementType placementType, TypeReward rewardType, long amount)
    {
        if (SkipsRewarded)
        {
            Finish(true, callback);
            return true;
        }

        if (IsCheatOff || _isShowingRewarded || _advertisementProvider is not { } provider || !provider.CanShowRewarded())
        {
            callback?.Invoke(false);
            return false;
        }

        ShowRewardedAsync(provider, callback, new RewardedAdComplete(namePlacement, placementType, rewardType, amount)).Forget();
        _interstitialTimer = CooldownEnd;
        return true;
    }

    /// <summary>Whether an interstitial can be shown now. If only a loaded advert is missing, this starts to load one.</summary>
    public bool CanShowInterstitial(string namePlacement)
    {
        if (_interstitialTimer > time.GetTimestamp() || SkipsInterstitials || _isShowingRewarded || _advertisementProvider == null)
            return false;

        if (_advertisementProvider.CanShowInterstitial())
            return !IsCheatOff;

        _advertisementProvider.LoadInterstitial();
        return false;
    }

    /// <param name="callback">Only if this returns true: called once, in a later frame. The caller pauses the game until then.</param>
    public bool TryToShowInterstitial(string namePlacement, Action<bool>? callback)
    {
        if (!CanShowInterstitial(namePlacement))
            return false;

        _advertisementProvider!.ShowInterstitial(wasShown => FinishInterstitial(wasShown, callback));
        _interstitialTimer = CooldownEnd;
        return true;
    }

    /// <summary>
    /// Whether the banner is allowed for the player's country, level and purchases. Also shows or hides the banner accordingly.
    /// </summary>
    public bool CanShowBanner()
    {
        var isAllowedHere = banners.BannersCommonData.BannerEnabled && country.IsIpDefined
            && banners.BannersGroups.Any(group => group.IsActive && group.Geos.Contains(country.UserCountryKey));
        if (_advertisementProvider == null)
            return isAllowedHere;

        _advertisementProvider.BannerEnabled =
            isAllowedHere && run.Value!.HeroLevel >= banners.BannersCommonData.LevelToStartBanner && !NoAdsEnabled;
        return _advertisementProvider.BannerEnabled;
    }

    public void TryToShowAppOpenAd()
    {
        if (!appOpen.CanShowAppOpenOnStart())
            return;

        _advertisementProvider?.ShowAppOpenWithLoad();
        PushEvent<ShowAppOpenEvent>();
    }

    public async Task TryToShowAppReOpenAd()
    {
        await Frame.Next();
        if (!appOpen.CanShowAppOpenOnReOpen() || _advertisementProvider?.CanShowAppOpen() != true)
            return;

        appOpen.ResetData();
        _advertisementProvider.ShowAppOpen();
        PushEvent<ShowAppOpenEvent>();
    }

    private async Task ShowRewardedAsync(IAdvertisementProvider provider, Action<bool>? callback, RewardedAdComplete completed)
    {
        var isEarned = false;
        _isShowingRewarded = true;
        try
        {
            ShowingRewardedChanged?.Invoke(true);
            await Frame.Next();
            using var hold = pause.Hold();
            await Frame.Next();
            var answer = new TaskCompletionSource<bool>();
            provider.ShowRewarded(result => answer.TrySetResult(result), completed.Placement);
            isEarned = await answer.Task;
        }
        catch (Exception error)
        {
            Debug.LogException(error);
        }

        _isShowingRewarded = false;
        ShowingRewardedChanged?.Invoke(false);
        Finish(isEarned, callback);
        if (isEarned)
            PushEvent(completed);
    }

    private void FinishInterstitial(bool wasShown, Action<bool>? callback)
    {
        Finish(wasShown, callback);
        if (!wasShown)
            return;

        _state.InterstitialCounter++;
        MarkStateChanged();
        PushEvent<InterstitialAdCompletedEvent>();
    }

    private void Finish(bool wasWatched, Action<bool>? callback)
    {
        if (wasWatched)
            PushEvent(new AdsWatchedEvent(++AdsCounter));

        callback?.Invoke(wasWatched);
    }
}
