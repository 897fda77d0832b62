using System.Numerics;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Actors.Enemies.Minds.Jumps;

/// <summary>The enemy chooses a landing point for its next jump and turns toward it. Ends when the enemy faces it.</summary>
public abstract class JumpAim : AimEnemyBehavior
{
    /// <summary>Turning speed, as a multiple of the remaining angle per second.</summary>
    public float RotationSpeed { get; set; } = 5;

    public override bool IsUseNavigation => true;

    public override void OnStart(Action callback, EnemyController enemyController, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, enemyController, damageApplier);
        enemyController.Data!.TargetPosition = Choose(enemyController.Data) with { Y = 0 };
    }

    public override void OnUpdate(Action callback, EnemyController enemyController)
    {
        var data = enemyController.Data!;
        data.Face(data.TargetPosition - data.Transform.Position, RotationSpeed);
        if (data.IsFacingTarget())
            callback();
    }

    protected abstract Vector3 Choose(EnemyBehaviorData data);
}

public sealed class AimingJump : JumpAim
{
    public int JumpRadius { get; set; }

    protected override Vector3 Choose(EnemyBehaviorData data) =>
        PhysicsNavigation.GetRandomPositionWithBoundCheck(data.Transform.Position, JumpRadius);
}

public sealed class AimingJumpToPlayer : JumpAim
{
    protected override Vector3 Choose(EnemyBehaviorData data) =>
        PhysicsNavigation.GetLandingPoint(data.Transform.Position, data.TargetTransform.Position);
}
