using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Status;

/// <summary>Plays the ice on a frozen fighter for a given time.</summary>
public sealed class FX_Freeze_Controller : Component
{
    [Content(Required = true)] private Particles _mainParticle = null!;

    private IDisposable? _timer;

    public void SetDuration(float duration)
    {
        _timer?.Dispose();
        _mainParticle.Play();
        _timer = After(duration, _mainParticle.Stop);
    }

    protected override void OnDisabled() => _timer?.Dispose();
}
