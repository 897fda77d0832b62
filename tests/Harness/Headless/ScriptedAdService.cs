using Embermoor.Services.Monetisation.Adverts.Provider;

namespace Harness.Headless;

public enum AdAnswer { Complete, CloseEarly, Fail, Never }

public sealed class ScriptedAdService : ScriptedService, IAdService
{
    private readonly HashSet<AdKind> _loaded = [];

    public AdAnswer Answer { get; set; }
    public bool FailsToLoad { get; set; }
    public bool IsBannerVisible { get; private set; }
    public List<AdKind> Shown { get; } = [];

    /// <summary>When each load was asked for, in seconds of real time.</summary>
    public List<double> LoadTimes { get; } = [];

    public void Initialize(Action onInitialized) => Reply(onInitialized);
    public bool IsReady(AdKind kind) => _loaded.Contains(kind);
    public void SetBannerVisible(bool isVisible) => IsBannerVisible = isVisible;

    public void Load(AdKind kind, Action<bool> onDone)
    {
        LoadTimes.Add(Clock.Real.Seconds);
        Reply(() =>
        {
            if (!FailsToLoad)
                _loaded.Add(kind);

            onDone(!FailsToLoad);
        });
    }

    public void Show(AdKind kind, Action<AdProgress> onProgress)
    {
        _loaded.Remove(kind);
        Shown.Add(kind);
        AdProgress[] steps = Answer switch
        {
            AdAnswer.Complete => [AdProgress.Completed, AdProgress.Closed],
            AdAnswer.CloseEarly => [AdProgress.Closed],
            AdAnswer.Fail => [AdProgress.FailedToShow],
            _ => [],
        };
        Reply(() => Array.ForEach(steps, onProgress));
    }
}
