using Embermoor.Core;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>
/// Trigger zone around an enemy's body. Deals collision damage to the hero on contact, and ten times a second while he stays inside.
/// </summary>
public sealed class CollisionDamageDetector : Component, IZoneListener, IFixedUpdate
{
    private const int StepsBetweenDamage = Clock.Rate / 10;

    [Content(Required = true)] private EnemyController _enemy = null!;

    private Collider? _touched;
    private int _steps;

    public void OnZoneEnter(Collider other)
    {
        if (other.Tag != Tags.Player)
            return;

        (_touched, _steps) = (other, 0);
        _enemy.SetCollisionDamage();
    }

    public void OnZoneExit(Collider other)
    {
        if (other == _touched)
            StopPeriodicDamage();
    }

    public void StopPeriodicDamage() => _touched = null;

    public void FixedUpdate()
    {
        if (_touched == null)
            return;

        // A collider that was switched off sends no exit event.
        if (!_touched.IsLive)
            _touched = null;
        else if (_steps++ % StepsBetweenDamage == 0)
            _enemy.SetCollisionDamage();
    }

    protected override void OnDisabled() => StopPeriodicDamage();
}
