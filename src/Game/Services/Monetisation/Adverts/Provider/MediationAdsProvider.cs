using Embermoor.Core.Memory;
using Embermoor.Engine;
using Embermoor.Services.Platform;

namespace Embermoor.Services.Monetisation.Adverts.Provider;

/// <summary>
/// Connects the game with an <see cref="IAdService"/>. Keeps adverts loaded, and gives exactly one answer for each advert, even if the
/// service stays silent or fails.
/// </summary>
public sealed class MediationAdsProvider(IAdService service, EventManager events) : IAdvertisementProvider
{
    /// <summary>
    /// Seconds that the start of the game waits for the advert service. If it answers later, adverts are available from then on.
    /// </summary>
    private const double StartTimeout = 3;

    /// <summary>Seconds after which an advert without an answer counts as failed. Longer than any advert.</summary>
    private const double ShowTimeout = 120;

    private const double RestartLoadingDelay = 1;
    private const int LongestRetryExponent = 6;

    private readonly HashSet<AdKind> _keptLoaded = [];
    private readonly HashSet<AdKind> _loading = [];
    private readonly Dictionary<AdKind, int> _failedLoads = [];
    private bool _isStarted;
    private bool _isInitialized;
    private bool _isAdShowing;

    /// <summary>Called and awaited after the service has started, before the first advert is loaded. Used to start analytics.</summary>
    public Func<Task>? AfterServiceStarted { get; init; }

    /// <summary>Whether the banner should be shown. Has no effect before <see cref="SetupBanner"/>.</summary>
    public bool BannerEnabled
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            UpdateBanner();
        }
    }

    public async Task InitializeAsync()
    {
        if (_isStarted)
            return;

        _isStarted = true;
        if (!TryCall(() => service.Initialize(() => OnInitializedAsync().Forget())))
            return;

        var giveUpAt = Clock.Real.Seconds + StartTimeout;
        await Frame.Until(() => _isInitialized || Clock.Real.Seconds >= giveUpAt);
    }

    public void SetupBanner() => KeepLoaded(AdKind.Banner);
    public void ClearCache() => CacheCleaner.ClearAllCacheFolders();

    public bool CanShowRewarded() => CanShow(AdKind.Rewarded);
    public void ShowRewarded(Action<bool> callback, string placementName) => Show(AdKind.Rewarded, callback);

    public bool CanShowInterstitial() => CanShow(AdKind.Interstitial);
    public void ShowInterstitial(Action<bool> callback) => Show(AdKind.Interstitial, callback);
    public void LoadInterstitial() => Load(AdKind.Interstitial);

    // Adverts at the start of the game are not supported.
    public bool CanShowAppOpen() => false;
    public void ShowAppOpenWithLoad() { }
    public void ShowAppOpen() { }

    private async Task OnInitializedAsync()
    {
        if (_isInitialized)
            return;

        _isInitialized = true;
        await (AfterServiceStarted?.Invoke() ?? Task.CompletedTask);
        _keptLoaded.Add(AdKind.Rewarded);
        foreach (var kind in _keptLoaded)
            Load(kind);
    }

    private bool CanShow(AdKind kind) => _isInitialized && !_isAdShowing && service.IsReady(kind);

    private void KeepLoaded(AdKind kind)
    {
        _keptLoaded.Add(kind);
        Load(kind);
    }

    private void Load(AdKind kind)
    {
        if (!_isInitialized || service.IsReady(kind) || _loading.Contains(kind))
            return;

        if (kind == AdKind.Rewarded && !MemoryManagementController.HasNormalStorageSpace(events.PushEvent))
            return;

        _loading.Add(kind);
        if (!TryCall(() => service.Load(kind, isLoaded => OnLoadEnded(kind, isLoaded))))
            OnLoadEnded(kind, false);
    }

    private void OnLoadEnded(AdKind kind, bool isLoaded)
    {
        if (!_loading.Remove(kind))
            return;

        var failures = _failedLoads[kind] = isLoaded ? 0 : _failedLoads.GetValueOrDefault(kind) + 1;
        if (isLoaded && kind == AdKind.Banner)
            UpdateBanner();

        if (!isLoaded && _keptLoaded.Contains(kind))
            Clock.Real.After(kind == AdKind.Banner ? RestartLoadingDelay : 1 << Math.Min(failures, LongestRetryExponent), () => Load(kind));
    }

    private void Show(AdKind kind, Action<bool> callback)
    {
        if (!CanShow(kind))
        {
            callback(false);
            return;
        }

        _isAdShowing = true;
        var (isAnswered, isOver) = (false, false);
        Clock.Real.After(ShowTimeout, () => OnProgress(AdProgress.FailedToShow));
        if (!TryCall(() => service.Show(kind, OnProgress)))
            Clock.Real.After(0, () => OnProgress(AdProgress.FailedToShow));

        void OnProgress(AdProgress progress)
        {
            if (isOver || (progress == AdProgress.Completed && kind != AdKind.Rewarded))
                return;

            if (progress != AdProgress.Completed)
            {
                (isOver, _isAdShowing) = (true, false);
                if (_keptLoaded.Contains(kind))
                    Load(kind);
            }

            if (isAnswered)
                return;

            isAnswered = true;
            callback(progress == (kind == AdKind.Rewarded ? AdProgress.Completed : AdProgress.Closed));
        }
    }

    private void UpdateBanner()
    {
        if (_isInitialized && _keptLoaded.Contains(AdKind.Banner))
            service.SetBannerVisible(BannerEnabled && service.IsReady(AdKind.Banner));
    }

    private static bool TryCall(Action request)
    {
        try
        {
            request();
            return true;
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            return false;
        }
    }
}
