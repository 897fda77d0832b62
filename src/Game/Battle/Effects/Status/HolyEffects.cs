using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Shots;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Resources.Pools;

namespace Embermoor.Battle.Effects.Status;

/// <summary>The dead send out shots at the others.</summary>
public sealed class DeathNovaEffect : DeathEffect<DeathNova>
{
    public override ActiveEffectKind Kind => ActiveEffectKind.DeathNova;

    protected override void OnDied() => HolyVolley.Fire("DeathNova", CharacterController, Vector3.UnitZ, Model);
}

/// <summary>Whoever takes a plain hit sends out shots at the others.</summary>
public sealed class HolyTouchEffect : DamageEffect<HolyTouch>
{
    public override ActiveEffectKind Kind => ActiveEffectKind.HolyTouch;

    protected override void Begin(SpawnPoint spawnPoint) => CharacterController.DamageReceived += OnDamageReceived;
    protected override void End() => CharacterController.DamageReceived -= OnDamageReceived;

    private void OnDamageReceived(HitInfo hit)
    {
        if (hit.Kind == HitType.Normal)
            HolyVolley.Fire("HolyTouch", CharacterController, hit.ProjectileInfo.Direction, Model);
    }
}

/// <summary>Shots that leave an enemy, and are meant for its own kind.</summary>
internal static class HolyVolley
{
    private static readonly Vector3 Heart = new(0, 1, 0);

    /// <param name="way">Where a shot with angle 0 flies.</param>
    public static void Fire(string shot, CharacterController from, Vector3 way, IProjectileDamageApplier damageApplier)
    {
        if (from is not EnemyController)
            return;

        var models = GameCore.Instance.BattleManager.ProjectilesSystem;
        var place = from.Transform.Position with { Y = 0 } + Heart;
        way = way with { Y = 0 } == Vector3.Zero ? Vector3.UnitZ : Turning.Direction(way with { Y = 0 });
        foreach (var settings in Content.Load<Shot>(shot)!.ProjectileSettings)
        {
            var aim = place + Vector3.Transform(way, Turning.Yaw(settings.Angle));
            var flight = new Flight(settings.Projectile, models.GetSimpleProjectile(damageApplier), from, aim);
            ProjectileManager.Instance.FireAsync(flight, place).Forget(from);
        }
    }
}
