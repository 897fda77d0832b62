using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Zones;

/// <summary>Hurts whoever it is meant for when he comes in, and once more if he stays.</summary>
public sealed class LastingEEController : EnvironmentEffectController, IZoneListener
{
    /// <summary>Seconds to the second hit.</summary>
    [Content] private float _damageDeltaTime = 1;

    private IDisposable? _secondHit;
    private CharacterController? _mortal;
    private bool _isIn;

    public override void Init(CharacterController? target, IProjectileDamageApplier? damageApplier, float startDelay, float newDuration, string targetTag)
    {
        base.Init(target, damageApplier, startDelay, newDuration, targetTag);
        Watch(target);
    }

    public void OnZoneEnter(Collider other)
    {
        if (_isIn || other.Tag != TargetTag || Target == null)
            return;
        _secondHit?.Dispose();
        Hit();
        _secondHit = After(_damageDeltaTime, Hit);
    }

    /// <summary>Whoever leaves, the next one to enter is hit anew.</summary>
    public void OnZoneExit(Collider other) => ResetValue();

    protected override void OnDisabled()
    {
        ResetValue();
        Watch(null);
    }

    protected override void ResetValue()
    {
        _isIn = false;
        _secondHit?.Dispose();
        _secondHit = null;
    }

    private void Hit()
    {
        _isIn = true;
        Hit(Target, Id);
    }

    private void Watch(CharacterController? target)
    {
        if (_mortal != null)
            _mortal.Died -= ResetValue;
        _mortal = target;
        if (_mortal != null)
            _mortal.Died += ResetValue;
    }
}
