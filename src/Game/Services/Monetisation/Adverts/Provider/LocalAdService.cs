/*
 * Imitates the load-and-show cycle of an advert service without a network. Load puts a kind into a
 * set, IsReady reads that set, and Show takes the kind out again, so each showing needs a new
 * Load. Show then opens an intermission card or, in Instant mode, reports the end without one.
 */
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Services.Monetisation.Adverts.Views;

namespace Embermoor.Services.Monetisation.Adverts.Provider;

/// <summary>
/// The desktop's replacement for adverts: it shows intermissions with a tip about the game. Nothing is downloaded or reported.
/// </summary>
public sealed class LocalAdService(AdvertMode mode) : IAdService
{
    private readonly HashSet<AdKind> _loaded = [];
    private SceneObject? _banner;

    public void Initialize(Action onInitialized) => NextFrame(onInitialized);
    public bool IsReady(AdKind kind) => _loaded.Contains(kind);

    public void Load(AdKind kind, Action<bool> onDone) => NextFrame(() =>
    {
        // With the mode Off, or for AppOpen, the kind is never added, but the caller still gets
        // its answer: false.
        if (mode != AdvertMode.Off && kind != AdKind.AppOpen)
            _loaded.Add(kind);

        onDone(IsReady(kind));
    });

    public void Show(AdKind kind, Action<AdProgress> onProgress)
    {
        _loaded.Remove(kind);
        if (mode == AdvertMode.Instant)
            NextFrame(() => End(ranOut: true));
        else
            IntermissionCard.Open(isRewarded: kind == AdKind.Rewarded, End);

        void End(bool ranOut)
        {
            // A rewarded card that ran out reports Completed and then Closed. One that was closed
            // early reports only Closed, so no reward is earned.
            if (ranOut && kind == AdKind.Rewarded)
                onProgress(AdProgress.Completed);

            onProgress(AdProgress.Closed);
        }
    }

    public void SetBannerVisible(bool isVisible)
    {
        if (isVisible && !_banner.Exists())
        {
            _banner = Content.Load<Template>("TipBanner")!.Spawn();
            _banner.KeepAcrossScenes();
        }

        _banner?.Active = isVisible;
    }

    private static void NextFrame(Action answer) => Clock.Real.After(0, answer);
}
