using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.World.Shots;
using Embermoor.Battle.World.Shots.Attacks;
using Embermoor.Engine;
using Projectile = Embermoor.Battle.World.Shots.Projectile;

namespace Embermoor.Battle.Actors.Allies;

/// <summary>Fires the shots of a pet or a patrolman at enemies.</summary>
public abstract class AllyAttackController : ShootingController
{
    [Content] private float _knockBackDistance = 0;

    /// <summary>Sound that plays once for each shot.</summary>
    [Content] private AudioSource? _sound = null;

    private readonly Dictionary<Projectile, WeaponInfo> _weapons = [];

    /// <summary>
    /// Creates the data of one flying shot, which calculates the damage that the ally deals with it. The shot's scene object is spawned
    /// elsewhere.
    /// </summary>
    protected abstract IProjectile GetProjectile(WeaponInfo weapon);

    protected override void PlayShotSound() => _sound?.Play();

    protected override Flight CreateFlight(Projectile projectile)
    {
        if (!_weapons.TryGetValue(projectile, out var weapon))
        {
            _weapons[projectile] = weapon = new WeaponInfo
            {
                IsBouncing = projectile.BounceCount > 0,
                BounceCount = projectile.BounceCount,
                KnockBackDistance = _knockBackDistance,
            };
        }

        return new Flight(projectile, GetProjectile(weapon), Shooter, default) { Targets = ShotTargets.Enemies };
    }
}
