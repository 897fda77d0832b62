using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Core;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.BlackHole;

/// <summary>Goes off after an enemy has touched its zone, and pushes and hurts the enemies that are in it by then.</summary>
public sealed class ExplosionForce : Component, IZoneListener, IFixedUpdate
{
    private const int MostColliders = 50;

    [Content(Required = true)] private SphereCollider _collider = null!;
    [Content] private float _power = 10;

    /// <summary>
    /// Depth of the explosion's centre below the zone. Since bodies stay on the ground, a larger depth means a weaker push.
    /// </summary>
    [Content] private float _lift = 30;
    [Content] private long _damage = 100;

    /// <summary>Distance at which the push has faded to nothing. The damage is the same in the whole zone.</summary>
    [Content] private float _explosionRadius = 20;

    /// <summary>Seconds from the touch of an enemy to the particles.</summary>
    [Content] private float _delayBeforeExplosion = 0;

    /// <summary>Seconds from the start of the particles to the blast.</summary>
    [Content] private float _delayAfterVFX = 0.5f;
    [Content] private Particles? _explosionVFX = null;

    private readonly Collider[] _found = new Collider[MostColliders];
    private bool _isTouched, _isProcessing;

    /// <summary>Raised when enemies were found in the zone, before they are pushed.</summary>
    public event Action? OnBeforeExplosion;
    public event Action? OnExploded;

    public void OnZoneEnter(Collider other) => _isTouched |= other.Tag == Tags.Enemy;

    public void FixedUpdate()
    {
        if (!_isTouched || _isProcessing)
            return;

        (_isTouched, _isProcessing) = (false, true);
        ExplodeAsync().Forget(this);
    }

    protected override void OnCreated() => ShowParticles(false);

    protected override void OnDisabled()
    {
        // Otherwise a touch from this flight would make the next one explode at the muzzle.
        _isTouched = false;
        ShowParticles(false);
    }

    private async Task ExplodeAsync()
    {
        await Frame.Delay(_delayBeforeExplosion, Clock.Game, UntilDestroyed);
        ShowParticles(IsLive);
        await Frame.Delay(_delayAfterVFX, Clock.Game, UntilDestroyed);

        _isProcessing = false;
        var count = Physics.Overlap(Transform.Position, _collider.Radius, _found, Layers.EnemyMask);
        if (count == 0)
            return;

        OnBeforeExplosion?.Invoke();
        for (var i = 0; i < count; i++)
        {
            if (_found[i].Exists() && _found[i].Get<Body>() is { } body)
                Blast(body);
        }

        Array.Clear(_found);
        OnExploded?.Invoke();
    }

    private void Blast(Body body)
    {
        var centre = Transform.Position;
        var distance = ((body.Position - centre) with { Y = 0 }).Length();
        if (distance > 0)
            body.AddExplosionImpulse(centre, _power * distance / float.Hypot(distance, _lift), _explosionRadius);
        body.Get<EnemyController>()?.Model.Hit(new HitInfo(HitType.Normal, _damage));
    }

    private void ShowParticles(bool isShown)
    {
        if (_explosionVFX != null)
            _explosionVFX.Object.Active = isShown;
    }
}
