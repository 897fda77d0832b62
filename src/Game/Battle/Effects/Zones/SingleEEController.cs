using Embermoor.Battle.World;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Zones;

/// <summary>A zone that hurts only the first fighter who touches it, once.</summary>
public sealed class SingleEEController : EnvironmentEffectController, IZoneListener
{
    private bool _hasHit;

    public void OnZoneEnter(Collider other)
    {
        if (_hasHit || other.Tag != TargetTag || other.Body?.GetInChildren<CharacterController>() is not { } who)
            return;

        _hasHit = true;
        Hit(who, Source);
    }

    protected override void ResetValue() => _hasHit = false;
}
