using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit;

namespace Embermoor.UI.Windows;

/// <summary>What all windows and pop-ups have in common: title, the ways to close it, and the motion of opening.</summary>
public sealed class WindowFrame : Component, ILateUpdate
{
    public const float OpenSeconds = 0.18f;
    private const float StartScale = 0.92f;

    [Content(Required = true)] private Group _sheet = null!;
    [Content] private SceneObject? _titleSign = null;

    /// <summary>The button that Escape presses.</summary>
    [Content] private Button? _closeButton = null;

    /// <summary>Further ways out, such as a click beside a dialog.</summary>
    [Content] private List<Button> _dismissButtons = [];

    private Tween? _opening;
    private bool _isStale;

    /// <summary>The player wants to leave.</summary>
    public event Action? CloseRequested;

    /// <summary>What is shown is out of date. Raised at the end of a frame, once however much has happened in it.</summary>
    public event Action? Invalidated;

    public UISounds OpenSound { get; set; } = UISounds.WindowShow;

    /// <summary>Off, for a choice that must be made: there is no close button, and Escape does nothing.</summary>
    public bool CanClose
    {
        get;
        set
        {
            if (field != value && _closeButton.Exists())
                _closeButton.Object.Active = value;
            field = value;
        }
    } = true;

    /// <summary>For a title that depends on what is shown. A fixed one is written as <c>Title.key</c>.</summary>
    [Content(ByCodeOnly = true)]
    public string Title
    {
        get => TitleLabel?.Text ?? "";
        set => TitleLabel?.SetTranslatedText(value);
    }

    /// <summary>Fully open. Until then it takes no click and no key, so that a double click doesn't buy or close anything.</summary>
    public bool IsOpen => IsLive && _opening?.IsPlaying != true;

    public Task Opened => _opening?.Ended ?? Task.CompletedTask;

    private Label? TitleLabel => _titleSign?.GetInChildren<Label>(inactiveToo: true);

    public void Invalidate() => _isStale = true;

    public void InvalidateOn<TEvent>() where TEvent : struct, IEvent => GameCore.Instance.EventManager.SubscribeTo<TEvent>(OnChanged);

    /// <summary>Counts as a click on the close button, also for the tutorial.</summary>
    public void PressBack()
    {
        if (!IsOpen || !CanClose)
            return;

        if (_closeButton is { IsLive: true })
            _closeButton.Press();
        else
            RequestClose();
    }

    /// <summary>Pop-ups inside it would otherwise be there again the next time it opens.</summary>
    public void HideNestedPopUps()
    {
        foreach (var popUp in Object.GetAllInChildren<PopUpWindow>())
        {
            if (popUp.Object != Object)
                popUp.HideRequest();
        }
    }

    public void LateUpdate()
    {
        if (!_isStale)
            return;

        _isStale = false;
        Invalidated?.Invoke();
    }

    protected override void OnCreated()
    {
        foreach (var button in _dismissButtons.Append(_closeButton))
        {
            if (button.Exists())
                button.OnClick += RequestClose;
        }
    }

    protected override void OnEnabled()
    {
        GameCore.Instance.Localization.OnLocalizationChanged += Invalidate;
        var fit = _sheet.Get<FitToScreen>()!;
        (_isStale, _sheet.Alpha, _sheet.TakesPointer, fit.Zoom) = (false, 0, false, StartScale);
        _opening = new Sequence(this)
            .Append(_sheet.FadeTo(1, OpenSeconds))
            .Join(Tweens.Change(() => fit.Zoom, zoom => fit.Zoom = zoom, 1, OpenSeconds, this))
            .OnEnd(() => _sheet.TakesPointer = true);
    }

    protected override void OnDisabled()
    {
        _opening?.Stop();
        if (!Application.IsQuitting)
            GameCore.Instance.Localization.OnLocalizationChanged -= Invalidate;
    }

    private void OnChanged<TEvent>(TEvent e) => Invalidate();

    private void RequestClose()
    {
        if (IsOpen && CanClose)
            CloseRequested?.Invoke();
    }
}
