using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>The ring on the ground around a person. It lights up while the hero only has to stand still to be answered.</summary>
public sealed class StandingRing : Component, IUpdate
{
    [Content(Required = true)] private WorldSprite _ring = null!;
    [Content] private float _alpha = 0.3f, _alphaWhenLit = 1;

    private StandingTrigger? _zone;

    public void Update() => _ring.Alpha = _zone is { IsWaiting: true } ? _alphaWhenLit : _alpha;

    protected override void OnStarted() => _zone = Get<StandingTrigger>();
}
