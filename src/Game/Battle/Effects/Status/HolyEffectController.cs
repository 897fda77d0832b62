using System.Numerics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Shots;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Status;

/// <summary>Fires shots from an enemy at other enemies, for <see cref="HolyTouchEffect"/> and <see cref="DeathNovaEffect"/>.</summary>
public sealed class HolyEffectController : Component
{
    [Content(Required = true)] private Shot _holyTouch = null!;
    [Content(Required = true)] private Shot _deathNova = null!;
    [Content] private float _height = 1;

    /// <param name="way">Where a shot with angle 0 flies.</param>
    public void InvokeHolyTouch(IProjectileDamageApplier damageApplier, Vector3 way) => Fire(_holyTouch, damageApplier, way);

    /// <param name="way">Where a shot with angle 0 flies.</param>
    public void InvokeDeathNova(IProjectileDamageApplier damageApplier, Vector3 way) => Fire(_deathNova, damageApplier, way);

    private void Fire(Shot shot, IProjectileDamageApplier damageApplier, Vector3 way)
    {
        var shooter = GetInParents<CharacterController>()!;
        var models = GameCore.Instance.BattleManager.ProjectilesSystem;
        var place = shooter.Transform.Position with { Y = _height };
        way = way with { Y = 0 } == Vector3.Zero ? Vector3.UnitZ : Rotations.SafeNormalize(way with { Y = 0 });
        foreach (var settings in shot.ProjectileSettings)
        {
            var aim = place + Vector3.Transform(way, Rotations.Yaw(settings.Angle));
            var flight = new Flight(settings.Projectile, models.GetSimpleProjectile(damageApplier), shooter, aim);
            ProjectileManager.Instance.FireAsync(flight, place).Forget(this);
        }
    }
}
