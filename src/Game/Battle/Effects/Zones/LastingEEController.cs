using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Zones;

/// <summary>A zone that hurts its target on entering, and once more if the target stays.</summary>
public sealed class LastingEEController : EnvironmentEffectController, IZoneListener
{
    /// <summary>Seconds from the first hit to the second.</summary>
    [Content] private float _damageDeltaTime = 1;

    private readonly Action _hit;
    private CharacterController? _mortal;
    private bool _isIn;

    public LastingEEController() => _hit = Hit;

    public override void Init(
        CharacterController? target, IProjectileDamageApplier? damageApplier, float startDelay, float newDuration, string targetTag)
    {
        base.Init(target, damageApplier, startDelay, newDuration, targetTag);
        Watch(target);
    }

    public void OnZoneEnter(Collider other)
    {
        if (_isIn || other.Tag != TargetTag || Target == null)
            return;

        Cancel(_hit);
        Hit();
        Later(_damageDeltaTime, _hit);
    }

    /// <summary>After an exit, the next collider that enters causes a hit again.</summary>
    public void OnZoneExit(Collider other) => ResetValue();

    protected override void OnDisabled() => ResetValue();

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Watch(null);
    }

    protected override void ResetValue()
    {
        _isIn = false;
        Cancel(_hit);
    }

    private void Hit()
    {
        _isIn = true;
        Hit(Target, Id);
    }

    /// <summary>Resets the zone when its target dies. A pooled zone stays subscribed, since its next target is the hero again.</summary>
    private void Watch(CharacterController? target)
    {
        if (target == _mortal)
            return;

        if (_mortal != null)
            _mortal.Died -= ResetValue;
        _mortal = target;
        if (_mortal != null)
            _mortal.Died += ResetValue;
    }
}
