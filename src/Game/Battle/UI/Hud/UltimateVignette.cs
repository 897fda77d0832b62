using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Hud;

/// <summary>Lets the edges of the screen glow while the ultimate runs.</summary>
public sealed class UltimateVignette : Component
{
    [Content(Required = true)] private Image _vignette = null!;
    [Content] private float _activeAlpha = 1;
    [Content] private float _duration = 0.5f;

    private Tween? _fade;

    public void Animation(bool toActive)
    {
        _fade?.Stop();
        _fade = _vignette.FadeTo(toActive ? _activeAlpha : 0, _duration);
    }

    protected override void OnCreated()
    {
        _vignette.Alpha = 0;
        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<StartUltimateAbility>(OnStart);
        events.SubscribeTo<StopUltimateAbility>(OnStop);
    }

    private void OnStart(StartUltimateAbility e) => Animation(true);
    private void OnStop(StopUltimateAbility e) => Animation(false);
}
