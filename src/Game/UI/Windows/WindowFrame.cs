using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit;

namespace Embermoor.UI.Windows;

/// <summary>The common part of all windows and pop-ups: the title, the buttons that close the window, and the opening animation.</summary>
public sealed class WindowFrame : Component, ILateUpdate
{
    public const float OpenSeconds = 0.18f;
    public const double UnaskedSeconds = 0.8;
    private const float StartScale = 0.92f;

    [Content(Required = true)] private Group _sheet = null!;
    [Content] private SceneObject? _titleSign = null;

    /// <summary>The close button, which Escape also presses.</summary>
    [Content] private Button? _closeButton = null;

    /// <summary>Further buttons that close the window, such as the area outside of a dialog.</summary>
    [Content] private List<Button> _dismissButtons = [];

    /// <summary>
    /// For a window that the game opens in a fight: it takes no input until the player has seen it, or the key for a potion would choose a
    /// card.
    /// </summary>
    [Content] private bool _opensUnasked = false;

    private Tween? _opening;
    private bool _isStale;

    /// <summary>Raised when the player wants to close the window.</summary>
    public event Action? CloseRequested;

    /// <summary>
    /// Raised when the window's content has to be updated. Comes at the end of the frame, only once even after several changes.
    /// </summary>
    public event Action? Invalidated;

    public UISounds OpenSound { get; set; } = UISounds.WindowShow;

    /// <summary>Set before each opening: this time the game opens the window by itself, such as an offer.</summary>
    public bool IsUnasked { get; set; }

    /// <summary>Set this to false if the player has to make a choice. Then there is no close button, and Escape does nothing.</summary>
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

    /// <summary>The title, for one that changes at run time. A fixed title is set as <c>Title.key</c> in the template.</summary>
    [Content(ByCodeOnly = true)]
    public string Title
    {
        get => TitleLabel?.Text ?? "";
        set => TitleLabel?.SetTranslatedText(value);
    }

    /// <summary>
    /// True once the opening animation is over. Until then the window ignores all input, so that a double click can't buy or close
    /// anything. A window that opened unasked waits a little longer.
    /// </summary>
    public bool IsOpen => IsLive && _opening?.IsPlaying != true;

    public Task Opened => _opening?.Ended ?? Task.CompletedTask;

    private Label? TitleLabel => _titleSign?.GetInChildren<Label>(inactiveToo: true);

    public void Invalidate() => _isStale = true;

    public void InvalidateOn<TEvent>() where TEvent : struct, IEvent => GameCore.Instance.EventManager.SubscribeTo<TEvent>(OnChanged);

    /// <summary>Presses the close button as if the player had clicked it, which the tutorial also notices.</summary>
    public void PressBack()
    {
        if (!IsOpen || !CanClose)
            return;

        if (_closeButton is { IsLive: true })
            _closeButton.Press();
        else
            RequestClose();
    }

    /// <summary>Hides all pop-ups inside the window. Otherwise they would be visible when the window opens again.</summary>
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
            .AppendPause(_opensUnasked || IsUnasked ? UnaskedSeconds - OpenSeconds : 0)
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
