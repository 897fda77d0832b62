using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.World.Hero;

/// <summary>Lets a hero who stands in a window move now and then.</summary>
public sealed class PlayerMetaAnimationController : Component
{
    [Content(Required = true)] private Animator _animator = null!;
    [Content] private float _minDelay = 3;
    [Content] private float _maxDelay = 5;

    private IDisposable? _timer;

    protected override void OnCreated() => Own(GameCore.Instance.EquipmentManager.Watch(EquipmentPlace.Weapon, RestartIdleTimer));
    protected override void OnEnabled() => RestartIdleTimer();
    protected override void OnDisabled() => _timer?.Dispose();

    /// <summary>Starts the wait for the next movement. It runs on real time, since the window pauses the game.</summary>
    private void RestartIdleTimer()
    {
        _timer?.Dispose();
        if (IsLive)
            _timer = After(VisualRandom.Range(_minDelay, _maxDelay), PlayVariation, Clock.Real);
    }

    private void PlayVariation()
    {
        _animator.SetTrigger("idle_2");
        RestartIdleTimer();
    }
}
