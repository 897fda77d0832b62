using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Modes.Festivals.HideAndSeek;

/// <summary>The animations of a hider: he pops up, waves, and vanishes in confetti.</summary>
public sealed class HideObjectAnimationController : Component
{
    [Content(Required = true)] private Animator _animator = null!;
    [Content(Required = true)] private Particles _confetti = null!;
    [Content(Required = true)] private AudioSource _horn = null!;
    [Content] private float _scaleDurationSec = 0.3f;

    /// <summary>Seconds from the burst of confetti until the hider is removed, long enough for the confetti to fall.</summary>
    [Content] private float _destroyDurationSec = 1.4f;

    private Vector3? _scale;

    private Vector3 FullScale => _scale ??= Transform.LocalScale;

    public void SetSpawn() => Transform.ScaleTo(FullScale, _scaleDurationSec).From(FullScale * 0.01f).Ease(Ease.BackOut);

    public void Cheer()
    {
        _animator.SetTrigger("spawn");
        _horn.Play();
    }

    public async Task SetDestroy()
    {
        _confetti.Play();
        _ = Transform.ScaleTo(FullScale * 0.01f, _scaleDurationSec).Ease(Ease.BackIn);
        await Delay(_destroyDurationSec, UntilDestroyed);
    }

    public void ResetAnimation() => Transform.LocalScale = FullScale;
}
