namespace Embermoor.Services.Monetisation.Adverts.Provider;

/// <summary>Whoever supplies and draws adverts. Every answer comes on the main thread, in a later frame than its request.</summary>
public interface IAdService
{
    void Initialize(Action onInitialized);
    bool IsReady(AdKind kind);

    /// <param name="onDone">Gets whether one is ready now.</param>
    void Load(AdKind kind, Action<bool> onDone);

    /// <summary>Shows a full-screen advert, which uses it up.</summary>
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
