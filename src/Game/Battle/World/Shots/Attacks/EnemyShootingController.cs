using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots.Attacks;

/// <summary>Fires an enemy's shots at the hero.</summary>
public sealed class EnemyShootingController : ShootingController
{
    /// <summary>Where its returning projectiles end; empty for an enemy without any.</summary>
    [Content] private ProjectileEmitter? _returnEmitter = null;

    private readonly Dictionary<Projectile, WeaponInfo> _weapons = [];
    private readonly Action<ProjectileController> _onReturned;
    private IEnemy _model = null!;

    public EnemyShootingController() => _onReturned = _ => OnProjectileReturned?.Invoke();

    public event Action? OnProjectileReturned;

    public void Init(CharacterController shooter, IAttacker attacker, IEnemy model)
    {
        Init(shooter, attacker);
        _model = model;
        _weapons.Clear();
    }

    protected override Flight CreateFlight(Projectile projectile) =>
        new(projectile, _model.GetProjectile(GetWeapon(projectile)), Shooter, default)
        {
            Targets = ShotTargets.Player,
            BaseEmitter = _returnEmitter,
        };

    protected override void OnFired(ProjectileController projectile) => projectile.OnReturned += _onReturned;

    /// <summary>The properties of an enemy's projectile, which carries all status effects that the enemy resists.</summary>
    private WeaponInfo GetWeapon(Projectile projectile)
    {
        if (_weapons.TryGetValue(projectile, out var weapon))
            return weapon;

        weapon = new WeaponInfo
        {
            IsBouncing = projectile.BounceCount > 0,
            BounceCount = projectile.BounceCount,
            CanReturn = projectile.CanReturn
        };
        if (_model is IEnemyResistible resistible)
        {
            foreach (var effect in resistible.ResistsParams.Resistance.Keys)
            {
                if (effect != MobsResistsParams.Physical)
                    weapon.AddEffectData(effect, effect);
            }
        }

        return _weapons[projectile] = weapon;
    }
}
