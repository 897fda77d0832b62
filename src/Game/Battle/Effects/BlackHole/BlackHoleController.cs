using Embermoor.Engine;

namespace Embermoor.Battle.Effects.BlackHole;

/// <summary>
/// A black hole that pulls bodies in until it explodes. Ends the pull right before the blast, and switches the object off after it.
/// </summary>
public sealed class BlackHoleController : Component
{
    [Content(Required = true)] private RigidBodyMagnet _magnet = null!;
    [Content(Required = true)] private ExplosionForce _explosionForce = null!;

    public void EnableColliders() => _magnet.ToggleCollider(true);

    protected override void OnCreated()
    {
        _explosionForce.OnBeforeExplosion += StopPulling;
        _explosionForce.OnExploded += SwitchOff;
    }

    protected override void OnDestroyed()
    {
        _explosionForce.OnBeforeExplosion -= StopPulling;
        _explosionForce.OnExploded -= SwitchOff;
    }

    private void StopPulling() => _magnet.ToggleCollider(false);

    private void SwitchOff() => Object.Active = false;
}
