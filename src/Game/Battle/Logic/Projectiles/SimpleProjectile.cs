using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.Projectiles;

/// <summary>A shot whose shooter works out the damage: of traps, allies and the like.</summary>
public class SimpleProjectile(Action<SimpleProjectile> takeBack) : IProjectile
{
    private float _bounceMultiplier = 1, _ricochetMultiplier = 1, _returnMultiplier = 1;
    private int _bounces, _ricochets;
    private bool _isFlying;

    public WeaponInfo? WeaponInfo { get; private set; }
    public virtual float SpeedMultiplier => 1;
    public float KnockBackDistance => WeaponInfo?.KnockBackDistance ?? 0;
    public bool CanKnockBack => KnockBackDistance > 0;
    public bool CanBounce => WeaponInfo is { IsBouncing: true } weapon && _bounces < weapon.BounceCount;
    public bool CanRicochet => WeaponInfo is { IsRicocheting: true } weapon && _ricochets < weapon.RicochetCount - 1;
    public bool CanPierce => WeaponInfo is { IsPiercing: true } weapon && PiercedObjects < weapon.PiercingCount - 1;
    public bool CanReturn => WeaponInfo?.CanReturn ?? false;
    public bool IsReturn { get; private set; }

    protected IProjectileDamageApplier? Shooter { get; private set; }
    protected int PiercedObjects { get; private set; }

    /// <summary>
    /// The share of damage that is left after bounces, ricochets and the return. The loss for pierced bodies isn't included.
    /// </summary>
    protected float Multiplier => _bounceMultiplier * _ricochetMultiplier * _returnMultiplier;

    public void OnBounced()
    {
        _bounces++;
        _bounceMultiplier *= WeaponInfo?.BounceMultiplier ?? 1;
    }

    public void OnRicochet()
    {
        _ricochets++;
        _ricochetMultiplier = 1 - Math.Clamp((WeaponInfo?.RicochetMultiplier ?? 0) * _ricochets, 0, 1);
    }

    public void OnPierced() => PiercedObjects++;

    public void OnReturn()
    {
        IsReturn = true;
        _bounceMultiplier = _ricochetMultiplier = 1;
        _returnMultiplier = WeaponInfo?.ReturnMultiplier ?? 1;
    }

    public virtual void ApplyProjectileDamage(IProjectileDamageReceiver projectileDamageReceiver, HitInfoProjectile projectileInfo) =>
        Shooter?.ApplyProjectileDamage(projectileDamageReceiver, projectileInfo);

    public void ReturnToPool()
    {
        if (_isFlying)
            takeBack(this);
    }

    internal void Init(IProjectileDamageApplier? shooter, WeaponInfo? weaponInfo) =>
        (Shooter, WeaponInfo, _isFlying) = (shooter, weaponInfo, true);

    internal virtual void Reset()
    {
        (Shooter, WeaponInfo) = (null, null);
        _bounceMultiplier = _ricochetMultiplier = _returnMultiplier = 1;
        _bounces = _ricochets = PiercedObjects = 0;
        IsReturn = _isFlying = false;
    }
}
