using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Zones;

/// <summary>Hurts whoever it is meant for when he comes in, and once more if he stays.</summary>
public sealed class LastingEEController : EnvironmentEffectController, IZoneListener
{
    /// <summary>Seconds to the second hit.</summary>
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

    /// <summary>Whoever leaves, the next one to enter is hit anew.</summary>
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

    /// <summary>His death ends what the zone knows of him. In its pool it goes on listening, since he is the next one, too.</summary>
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
