using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero;

/// <summary>Lets a hero who stands in a window move now and then.</summary>
public sealed class PlayerMetaAnimationController : Component
{
    [Content(Required = true)] private Animator _animator = null!;
    [Content] private float _minDelay = 3;
    [Content] private float _maxDelay = 5;

    private IDisposable? _timer;

    protected override void OnEnabled() => StartIdleTimer();
    protected override void OnDisabled() => _timer?.Dispose();

    private void StartIdleTimer() => _timer = After(VisualRandom.Range(_minDelay, _maxDelay), () =>
    {
        _animator.SetTrigger("idle_2");
        StartIdleTimer();
    });
}
