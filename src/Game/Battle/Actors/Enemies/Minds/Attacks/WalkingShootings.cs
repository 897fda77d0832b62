using Embermoor.Battle.Logic.Characters;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Minds.Attacks;

/// <summary>Shoots while it walks.</summary>
public abstract class WalkingShooting : ShootingBehavior
{
    public float RotationSpeed { get; set; } = 5;

    public override void OnStart(Action callback, EnemyController enemyController, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, enemyController, damageApplier);
        var data = enemyController.Data!;
        data.Rigidbody.Kinematic = false;
        SetOut(data);
        enemyController.AttackController.Shot(ShotSequence, null);
        enemyController.FxController?.PlayMove();
    }

    public override void OnFinish(EnemyController enemyController)
    {
        base.OnFinish(enemyController);
        enemyController.Data!.ResetVelocity();
        enemyController.FxController?.StopMove();
    }

    protected abstract void SetOut(EnemyBehaviorData data);
}

/// <summary>The enemy walks to where the hero was at the start, and shoots meanwhile.</summary>
public sealed class MoveToPlayerShooting : WalkingShooting
{
    /// <summary>Walking speed in units a second; 0 stands for the enemy's own speed.</summary>
    public float Speed { get; set; } = 1;

    public override void OnUpdate(Action callback, EnemyController enemyController)
    {
        if (enemyController.Data!.WalkToTarget(Speed, RotationSpeed, reach: 1))
            callback();
    }

    protected override void SetOut(EnemyBehaviorData data) => data.NavigationData.SetNewTarget(data.TargetTransform.Position);
}

/// <summary>The enemy walks to a random place nearby, and shoots toward that place.</summary>
public sealed class MoveToRandomShooting : WalkingShooting
{
    /// <summary>Distance at which the place counts as reached.</summary>
    public float Radius { get; set; } = 0.5f;
    public float Speed { get; set; } = 1;
    public int RandomRadius { get; set; } = 10;

    public override bool IsUseNavigation => true;

    public override void OnUpdate(Action callback, EnemyController enemyController)
    {
        if (enemyController.Data!.WalkToTarget(Speed, RotationSpeed, Radius))
            callback();
    }

    protected override void SetOut(EnemyBehaviorData data) =>
        data.NavigationData.SetNewTarget(PhysicsNavigation.GetRandomPositionWithBoundCheck(data.Transform.Position, RandomRadius));
}

/// <summary>
/// The enemy spins while it slides toward where the hero was at the start. Its shots leave in the direction that it faces.
/// </summary>
public sealed class RotationMoveToPlayerShooting : WalkingShooting
{
    public float Duration { get; set; }
    public float Speed { get; set; } = 5;

    /// <summary>Full turns on the way to where the hero stood.</summary>
    public int RotationCount { get; set; } = 1;

    /// <summary>It spins as if he stood at least so far away, since it would whirl in front of one who is near.</summary>
    public float LeastDistance { get; set; } = 1;

    public override void OnUpdate(Action callback, EnemyController enemyController)
    {
        var data = enemyController.Data!;
        data.MoveAlong(Speed);
        data.Transform.Rotation *= Rotations.Yaw(data.Spin * EnemyBehaviorData.Step);
        LookAhead(data);
        if (data.HasLasted(Duration))
            callback();
    }

    protected override void SetOut(EnemyBehaviorData data)
    {
        var way = data.WayToTarget with { Y = 0 };
        data.MoveDirection = Rotations.SafeNormalize(way);
        data.Spin = 360 * RotationCount * Speed / MathF.Max(way.Length(), LeastDistance);
        LookAhead(data);
    }

    private static void LookAhead(EnemyBehaviorData data) => data.TargetPosition = data.Transform.Position + data.Transform.Forward;
}
