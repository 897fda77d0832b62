using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Hud;

/// <summary>Darkens the field while the hero falls, and lifts when he wakes at home.</summary>
public sealed class DeathVeil : Component
{
    [Content(Required = true)] private Group _group = null!;

    /// <summary>Seconds from the hero's death to the fade.</summary>
    [Content] private float _delay = 0.8f;
    [Content] private float _fallDuration = 0.6f;
    [Content] private float _riseDuration = 0.8f;

    private Tween? _fade;

    protected override void OnCreated()
    {
        _group.Alpha = 0;
        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<PlayerDeath>(OnDeath);
        events.SubscribeTo<PlayerRiseStarted>(OnRise);
    }

    private void OnDeath(PlayerDeath e) => Fade(1, _fallDuration).Delay(_delay);
    private void OnRise(PlayerRiseStarted e) => Fade(0, _riseDuration);

    private Tween Fade(float alpha, float duration)
    {
        _fade?.Stop();
        return _fade = _group.FadeTo(alpha, duration);
    }
}
