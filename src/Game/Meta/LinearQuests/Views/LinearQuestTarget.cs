using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Resources.Tables;

namespace Embermoor.Meta.LinearQuests.Views;

/// <summary>Lets an enemy glow while the current quest asks to kill it.</summary>
public sealed class LinearQuestTarget : Component
{
    private const double PulseSeconds = 1;

    [Content(Required = true)] private AssetItem _assetItem = null!;
    [Content(Required = true)] private Look _look = null!;
    [Content] private Colour _glowColor = new(1, 0.75f, 0.2f, 1);
    [Content] private float _glowPow = 0.5f;

    private LinearQuestsManager? _manager;
    private Tween? _pulse;
    private Colour _ownTint, _glow;

    protected override void OnStarted()
    {
        _manager = GameCore.Instance.LinearQuestsManager;
        _manager.LinearQuestObserver.OnChangeQuest += OnQuestChanged;
        _manager.LinearQuestObserver.OnComplete += StopGlow;
        CheckQuest();
    }

    // The pool disables an enemy and enables it again.
    protected override void OnEnabled() => CheckQuest();
    protected override void OnDisabled() => StopGlow();

    protected override void OnDestroyed()
    {
        _manager?.LinearQuestObserver.OnChangeQuest -= OnQuestChanged;
        _manager?.LinearQuestObserver.OnComplete -= StopGlow;
    }

    private void OnQuestChanged(LinearQuestData quest) => CheckQuest();

    private void CheckQuest()
    {
        StopGlow();
        if (!IsLive || _manager?.GetCurrent()?.AsksToKill(_assetItem.Id) != true || _manager.LinearQuestObserver.IsFinished)
            return;

        _ownTint = _glow = _look.Tint;
        _pulse = Tweens.Change(() => 0, SetGlow, _glowPow, PulseSeconds, this).Loop(Tween.Endless, LoopKind.PingPong).On(Clock.Game);
    }

    /// <summary>Blends the glow with the enemy's own tint, which marks stronger enemies.</summary>
    private void SetGlow(float power)
    {
        // A heroic enemy gets its tint a moment after it has appeared.
        if (_look.Tint != _glow)
            _ownTint = _look.Tint;

        _look.Tint = _glow = Colour.Lerp(_ownTint.A > 0 ? _ownTint : _glowColor.WithAlpha(0), _glowColor, power);
    }

    private void StopGlow()
    {
        if (_pulse == null)
            return;

        _pulse.Stop();
        (_pulse, _look.Tint) = (null, _ownTint);
    }
}
