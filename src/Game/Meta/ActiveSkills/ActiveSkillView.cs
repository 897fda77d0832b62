using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.ActiveSkills;

/// <summary>
/// The HUD button for the skill of the worn amulet or trophy. Shows the remaining duration while the skill is on, then the cooldown.
/// </summary>
public sealed class ActiveSkillView : Component
{
    private const float FadeDuration = 0.5f;

    private enum Phase { Ready, FadingIn, On, FadingOut, Cooldown }

    [Content(Required = true)] private Button _button = null!;
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private Group _activatedCanvasGroup = null!;
    [Content(Required = true)] private Image _progressRing = null!;
    [Content(Required = true)] private SceneObject _deactivatedViewGo = null!;
    [Content(Required = true)] private Image _cooldownTimerIcon = null!;
    [Content(Required = true)] private Label _cooldownText = null!;

    /// <summary>Cache of the countdown's texts by seconds left, so that each is allocated only once.</summary>
    private readonly Dictionary<float, string> _texts = [];
    private Phase _phase;
    private float _duration, _cooldown, _elapsed, _secondsLeft;
    private bool _isFrozen;

    public event Action<ActiveSkillView>? OnClick;
    public event Action<ActiveSkillView>? OnDeactivated;

    public EquipmentPlace EquipmentPlace { get; set; }

    /// <summary>Whether the skill is on: from the click until its duration has passed.</summary>
    public bool IsActive => _phase is Phase.FadingIn or Phase.On;

    public bool IsReady => _phase == Phase.Ready;

    public void SetIcon(VectorImage? icon) => _icon.Picture = icon;
    public void SetDurationAndCooldown(float duration, float cooldown) => (_duration, _cooldown) = (duration, cooldown);

    /// <summary>Pauses the skill's duration and disables the button, as while the hero is dead. A cooldown goes on.</summary>
    public void SetFrozen(bool isFrozen) => (_isFrozen, _button.Interactable) = (isFrozen, IsReady && !isFrozen);

    /// <summary>
    /// Advances the skill's duration or cooldown. Called by the panel instead of an Update, since time also passes while the view is
    /// hidden.
    /// </summary>
    public void Advance(float seconds)
    {
        if (IsReady || (_isFrozen && _phase != Phase.Cooldown))
            return;

        _elapsed += seconds;
        switch (_phase)
        {
            case Phase.FadingIn when _elapsed < FadeDuration:
                _activatedCanvasGroup.Alpha = _elapsed / FadeDuration;
                break;
            case Phase.FadingIn:
                Enter(Phase.On);
                break;
            case Phase.On when _elapsed < _duration:
                _progressRing.Fill = 1 - _elapsed / _duration;
                break;
            case Phase.On:
                Enter(Phase.FadingOut);
                OnDeactivated?.Invoke(this);
                break;
            case Phase.FadingOut when _elapsed < FadeDuration:
                _activatedCanvasGroup.Alpha = 1 - _elapsed / FadeDuration;
                break;
            case Phase.FadingOut:
                Enter(Phase.Cooldown);
                CountDownTo(_cooldown);
                break;
            case Phase.Cooldown when _elapsed >= 1:
                _elapsed--;
                CountDownTo(_secondsLeft - 1);
                break;
        }
    }

    protected override void OnCreated() => _button.OnClick += () =>
    {
        Enter(Phase.FadingIn);
        OnClick?.Invoke(this);
    };

    private void Enter(Phase phase)
    {
        (_phase, _elapsed) = (phase, 0);
        _button.Interactable = IsReady && !_isFrozen;
        _activatedCanvasGroup.Object.Active = IsActive || phase == Phase.FadingOut;
        _activatedCanvasGroup.Alpha = phase == Phase.FadingIn ? 0 : 1;
        _progressRing.Fill = IsActive ? 1 : 0;
        _deactivatedViewGo.Active = phase == Phase.Cooldown;
    }

    private void CountDownTo(float secondsLeft)
    {
        _secondsLeft = secondsLeft;
        if (secondsLeft < 0)
        {
            Enter(Phase.Ready);
            return;
        }

        _cooldownTimerIcon.Fill = _cooldown > 0 ? Math.Min(secondsLeft / _cooldown, 1) : 1;
        _cooldownText.Text = _texts.TryGetValue(secondsLeft, out var text) ? text : _texts[secondsLeft] = $"{secondsLeft:0.##}";
    }
}
