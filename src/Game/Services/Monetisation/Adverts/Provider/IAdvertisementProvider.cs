namespace Embermoor.Services.Monetisation.Adverts.Provider;

/// <summary>The interface through which the game's rules show adverts. Each shown advert gives exactly one answer.</summary>
public interface IAdvertisementProvider
{
    bool BannerEnabled { get; set; }

    Task InitializeAsync();
    void ClearCache();

    bool CanShowRewarded();

    /// <param name="callback">Called exactly once; true if the reward is earned.</param>
    void ShowRewarded(Action<bool> callback, string placementName);

    bool CanShowInterstitial();

    /// <param name="callback">Called exactly once: with false at once if none is ready, else in a later frame.</param>
    void ShowInterstitial(Action<bool> callback);

    void LoadInterstitial();

    bool CanShowAppOpen();
    void ShowAppOpenWithLoad();
    void ShowAppOpen();
}
