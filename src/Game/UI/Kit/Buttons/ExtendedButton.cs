using Embermoor.Engine;
using Embermoor.Services.Sounds;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>A button with additional events for being pressed, released and held.</summary>
public sealed class ExtendedButton : Control, IPointerClick, IUpdate
{
    [Content] private ButtonView? _view = null;

    /// <summary>Whether the icon changes with <see cref="Interactable"/>.</summary>
    [Content] private bool _hasTransitions = false;
    [Content] private Image? _icon = null;
    [Content] private VectorImage? _defaultSprite = null;
    [Content] private VectorImage? _disabledSprite = null;

    private float _holdTimer;
    private bool _isHolding;

    // The sound is played with the click, not with the press, since a press may become a hold.
    public ExtendedButton() => Silent = true;

    /// <summary>
    /// Whether <see cref="OnHold"/> is raised. That happens after <see cref="HoldOffset"/> plus <see cref="HoldTime"/>, both in seconds.
    /// </summary>
    public bool Holds { get; set; }
    public float HoldTime { get; set; }
    public float HoldOffset { get; set; }

    public event Action? OnClick;
    public event Action? OnDown;
    public event Action? OnUp;

    /// <summary>Raised once when the button was held long enough.</summary>
    public event Action? OnHold;
    public event Action<bool>? OnVisibilityChanged;

    public override bool Interactable
    {
        get => base.Interactable;
        set
        {
            if (_hasTransitions)
                ToggleDisabled(!value);

            base.Interactable = value;
        }
    }

    [Content(ByCodeOnly = true)]
    public bool IsHolding
    {
        get => _isHolding;
        set
        {
            if (!value)
                _holdTimer = 0;

            _isHolding = value && Holds;
            _view?.ScaleOnHold(value);
        }
    }

    /// <summary>1 when the hold is complete; below 0 during the offset.</summary>
    public float HoldProgress => (_holdTimer - HoldOffset) / HoldTime;

    public void Click() => OnClick?.Invoke();

    public void ToggleDisabled(bool disabled)
    {
        if (_icon != null)
            _icon.Picture = disabled ? _disabledSprite : _defaultSprite;
    }

    public void SetView(ButtonView view) => _view = view;
    public void SetImage(Image icon) => _icon = icon;
    public void SetDefaultSprite(VectorImage sprite) => _defaultSprite = sprite;

    public void RemoveAllListeners() => (OnClick, OnDown, OnUp, OnHold, OnVisibilityChanged) = (null, null, null, null, null);

    public void Update()
    {
        if (!_isHolding)
            return;

        _holdTimer += Time.Delta;
        if (_holdTimer < HoldTime + HoldOffset)
            return;

        IsHolding = false;
        OnHold?.Invoke();
    }

    void IPointerClick.OnPointerClick(PointerEvent pointer)
    {
        if (pointer.Button != 0 || !IsUsable)
            return;

        Click();
        AudioController.Instance.PlaySound(UISounds.ButtonClick);
    }

    protected override void OnPressed(PointerEvent pointer)
    {
        if (pointer.Button != 0 || !IsUsable)
            return;

        IsHolding = true;
        OnDown?.Invoke();
    }

    protected override void OnReleased(PointerEvent pointer)
    {
        if (pointer.Button != 0)
            return;

        // Ends the hold even if the button was disabled meanwhile. Otherwise it would never end.
        IsHolding = false;
        if (IsUsable)
            OnUp?.Invoke();
    }

    protected override void OnEnabled() => OnVisibilityChanged?.Invoke(true);

    protected override void OnDisabled()
    {
        // The release is not reported to a disabled object, so the hold ends here.
        if (_isHolding)
            IsHolding = false;

        OnVisibilityChanged?.Invoke(false);
    }
}
