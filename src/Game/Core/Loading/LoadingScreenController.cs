using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Core.Loading;

/// <summary>
/// The loading screen: covers everything while scenes load, and shows the progress. Visible from the game's first frame on.
/// </summary>
public sealed class LoadingScreenController : Component
{
    private const double BarSeconds = 0.3;
    private const int ImitatedStep = 20;

    [Content(Required = true)] private Group _canvasGroup = null!;
    [Content(Required = true)] private SceneObject _progressGroup = null!;
    [Content(Required = true)] private SceneObject _startBattleGroup = null!;
    [Content(Required = true)] private SceneObject _preloaderGroup = null!;
    [Content(Required = true)] private SceneObject _progress = null!;
    [Content(Required = true)] private Rectangle _progressSlice = null!;
    [Content(Required = true)] private Label _text = null!;
    [Content(Required = true)] private LoadingFailure _failure = null!;
    [Content] private float _animationTime = 0.3f;

    private EventManager _events = null!;
    private Tween? _fade, _fill;
    private IDisposable? _imitation;
    private int _shownProgress;
    private TimeHold? _hold;

    /// <summary>
    /// Source of the texts on the loading screen. The start-up sets it as soon as the texts can be read; until then no text is shown.
    /// </summary>
    public LocalizationTool? Texts { get; set; }

    public void ShowLoader(LoadingScreenType screenType)
    {
        _progressGroup.Active = screenType == LoadingScreenType.Progress;
        _startBattleGroup.Active = screenType == LoadingScreenType.StartBattle;
        _preloaderGroup.Active = screenType == LoadingScreenType.Preloader;
        SetText(LocalizationKeys.Loading.Begin);
    }

    /// <summary>Shows that loading failed. The task completes when the player chooses to try again.</summary>
    public Task AskToRetryAsync() => _failure.AskAsync(Texts!);

    protected override void OnCreated() => Object.KeepAcrossScenes();

    // Game time stands still, so that no fight begins before the player can see it.
    protected override void OnEnabled() => HoldTime();
    protected override void OnDisabled() => ReleaseTime();

    protected override void OnStarted()
    {
        _events = GameCore.Instance.EventManager;
        _events.SubscribeTo<SceneShowLoaderEvent>(OnShow);
        _events.SubscribeTo<SceneHideLoaderEvent>(OnHide);
        _events.SubscribeTo<SceneUpdateLoadingProgressEvent>(OnProgress);
        _events.PushEvent<SceneLoaderInitializedEvent>();
    }

    private void OnShow(SceneShowLoaderEvent e)
    {
        ShowLoader(e.Type);
        Object.Active = true;
        HoldTime();
        if (e.IsUseImitateLoading)
            ImitateProgress();
        Fade(1, e.CompleteCallback);
    }

    private void OnHide(SceneHideLoaderEvent e)
    {
        Debug.Log("LoadingScreen disabled");
        ReleaseTime();
        Fade(0, () =>
        {
            Object.Active = false;
            _progress.Active = false;
            e.CompleteCallback?.Invoke();
        });
    }

    private void OnProgress(SceneUpdateLoadingProgressEvent e)
    {
        _imitation?.Dispose();
        _progress.Active = true;
        SetProgress(e.ProgressCount);
        SetText(e.Text);
    }

    /// <summary>Fills the bar in steps until the first real progress is reported, so that the player sees something move.</summary>
    private void ImitateProgress()
    {
        _imitation?.Dispose();
        _shownProgress = 0;
        _imitation = Every(1, () =>
        {
            SetProgress(_shownProgress + ImitatedStep);
            if (_shownProgress >= 100)
                _imitation?.Dispose();
        });
    }

    private void SetProgress(int percent)
    {
        _shownProgress = percent;
        _fill?.Stop();
        var end = new Vector2(percent / 100f, 1);
        if (percent == 0)
            _progressSlice.AnchorMax = end;
        else
            _fill = _progressSlice.AnchorMaxTo(end, BarSeconds);
    }

    private void Fade(float alpha, Action? whenDone)
    {
        _fade?.Stop();
        if (_canvasGroup.Alpha == alpha)
        {
            // At the start the screen covers everything already.
            whenDone?.Invoke();
            return;
        }

        _fade = _canvasGroup.FadeTo(alpha, _animationTime).OnEnd(() => whenDone?.Invoke());
    }

    private void HoldTime() => _hold ??= Time.Hold("The loading screen hides the world");

    private void ReleaseTime()
    {
        _hold?.Dispose();
        _hold = null;
    }

    private void SetText(string key) => _text.Text = Texts?.GetTranslation(key) ?? "";
}
