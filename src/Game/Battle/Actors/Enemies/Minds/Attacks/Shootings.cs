using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World.Shots;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Minds.Attacks;

/// <summary>
/// The enemy fires a sequence of shots. Behaviours that stand end with the last shot; those that walk have an end of their own.
/// </summary>
public abstract class ShootingBehavior : AttackEnemyBehavior
{
    [Content(Required = true)] public ShotSequence ShotSequence { get; set; } = null!;

    public override void OnFinish(EnemyController enemyController)
    {
        base.OnFinish(enemyController);
        enemyController.AttackController.StopShooting();
    }

    public override IEnumerable<string> GetPoolItems()
    {
        foreach (var shot in ShotSequence.ShotSettings)
        {
            foreach (var settings in shot.Shot.ProjectileSettings)
            {
                yield return settings.Projectile.Asset;
                yield return settings.Projectile.DespawnEffect;
                yield return settings.Projectile.EnvironmentEffect;
            }
        }
    }
}

/// <summary>Stands, and shoots at where the hero stood.</summary>
public sealed class Shooting : ShootingBehavior
{
    public override void OnStart(Action callback, EnemyController enemyController, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, enemyController, damageApplier);
        enemyController.Data!.TargetPosition = enemyController.Data.TargetTransform.Position;
        enemyController.AttackController.Shot(ShotSequence, callback);
    }

    public override void OnUpdate(Action callback, EnemyController enemyController) => enemyController.Data!.ResetVelocity();
}

/// <summary>
/// Turns to where the hero stood, and shoots there. The aim is fixed from the start, so an effect of the sequence can mark the ground that
/// the shots will cross.
/// </summary>
public sealed class MarkedShooting : ShootingBehavior
{
    public MarkedShooting()
    {
        StartAnimatorParameters = [new AnimatorParameter("is_boost", true)];
        FinishAnimatorParameters = [new AnimatorParameter("is_boost", false)];
    }

    public float RotationSpeed { get; set; } = 10;

    public override void OnStart(Action callback, EnemyController enemyController, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, enemyController, damageApplier);
        enemyController.Data!.TargetPosition = enemyController.Data.TargetTransform.Position;
        enemyController.AttackController.Shot(ShotSequence, callback);
    }

    public override void OnUpdate(Action callback, EnemyController enemyController)
    {
        var data = enemyController.Data!;
        data.ResetVelocity();
        data.Face(data.TargetPosition - data.Transform.Position, RotationSpeed);
    }
}

/// <summary>The enemy keeps facing the hero and aims each shot at his current position.</summary>
public sealed class AimingShooting : ShootingBehavior
{
    public float RotationSpeed { get; set; } = 5;

    public override void OnStart(Action callback, EnemyController enemyController, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, enemyController, damageApplier);
        enemyController.AttackController.Shot(ShotSequence, callback);
    }

    public override void OnUpdate(Action callback, EnemyController enemyController)
    {
        var data = enemyController.Data!;
        data.Face(data.WayToTarget, RotationSpeed);
        data.TargetPosition = data.TargetTransform.Position;
    }
}
