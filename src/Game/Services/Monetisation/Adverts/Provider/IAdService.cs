namespace Embermoor.Services.Monetisation.Adverts.Provider;

/// <summary>
/// An outside service that loads and displays adverts. All callbacks come on the main thread, in a later frame than the call.
/// </summary>
public interface IAdService
{
    void Initialize(Action onInitialized);
    bool IsReady(AdKind kind);

    /// <param name="onDone">Gets whether one is ready now.</param>
    void Load(AdKind kind, Action<bool> onDone);

    /// <summary>Shows a loaded full-screen advert. Each advert can be shown only once.</summary>
    void Show(AdKind kind, Action<AdProgress> onProgress);

    void SetBannerVisible(bool isVisible);
}

public enum AdKind { Banner, Interstitial, Rewarded, AppOpen }

public enum AdProgress
{
    /// <summary>The reward is earned. <see cref="Closed"/> follows.</summary>
    Completed,
    Closed,
    FailedToShow,
}
