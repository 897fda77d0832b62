using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Windows;
using R3;

namespace Embermoor.Services.Platform.Rating;

public sealed record RateUsBattleWindowData : IWindowData
{
    public string WindowName => "RateUsWindow";
    public WindowType Type => WindowType.RateUs;
    public WindowPriority Priority => WindowPriority.Offer;
}

/// <summary>Asks for one to five stars. Five lead to the store's review, fewer to a form for what went wrong.</summary>
public sealed class RateUsBattleWindow : FramedWindow<RateUsBattleWindowData>
{
    private const int TopRating = 5;

    [Content(Required = true)] private Button _laterButton = null!;
    [Content(Required = true)] private Button _neverButton = null!;
    [Content(Required = true)] private Button _openButton = null!;
    [Content(Required = true)] private SelectingGroup _rateUsStars = null!;
    [Content(Required = true)] private RateUsProblemFeedbackWindow _problemFeedbackWindow = null!;

    /// <summary>
    /// True after the first answer. The window stays open behind the forms, where a second answer would replace the first.
    /// </summary>
    private bool _isAnswered;

    public int SelectedStars => _rateUsStars.SelectedIndex + 1;

    private static RateUsManager RateUs => GameCore.Instance.RateUsManager;

    protected override void OnCreated()
    {
        base.OnCreated();
        _openButton.Interactable = false;
        _laterButton.OnClick += OnClickLater;
        _neverButton.OnClick += OnClickClose;
        _openButton.OnClick += OnClickOpen;
        Own(_rateUsStars.Selected.Subscribe(_ => _openButton.Interactable = true));
        _problemFeedbackWindow.Hidden += HideRequest;
    }

    protected override void Refresh() =>
        (_neverButton.Object.Active, _laterButton.Object.Active) = (RateUs.IsNeverActive, !RateUs.IsNeverActive);

    protected override void OnCloseRequested() => OnClickLater();

    private void OnClickLater() => Answer(RateUsStatus.Later, RateUsEvent.ShowLater, HideRequest);

    private void OnClickClose() => Answer(RateUsStatus.Never, RateUsEvent.NeverShow, HideRequest);

    private void OnClickOpen()
    {
        var stars = SelectedStars;
        if (stars >= TopRating)
            Answer(RateUsStatus.Open, new RateUsEvent(stars), () => InAppRateUsController.Instance.RequestReviews(HideRequest));
        else
            Answer(RateUsStatus.LowRate, new RateUsEvent(stars), () => _problemFeedbackWindow.OpenFeedbackWindow(stars));
    }

    private void Answer(RateUsStatus status, RateUsEvent report, Action proceed)
    {
        if (_isAnswered)
            return;

        _isAnswered = true;
        RateUs.SetStatus(status);
        GameCore.Instance.StateProvider.Save(async: true);
        proceed();
        GameCore.Instance.EventManager.PushEvent(report);
    }
}
