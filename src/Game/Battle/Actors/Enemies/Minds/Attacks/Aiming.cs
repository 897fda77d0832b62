namespace Embermoor.Battle.Actors.Enemies.Minds.Attacks;

/// <summary>
/// The enemy waits until the hero is in range, then faces him for the duration. Patterns start with this so that the enemy notices him.
/// </summary>
public sealed class Aiming : AimEnemyBehavior
{
    public float Duration { get; set; }
    public float RotationSpeed { get; set; } = 5;

    public override void OnUpdate(Action callback, EnemyController enemyController)
    {
        var data = enemyController.Data!;
        data.ResetVelocity();
        if (!enemyController.Notices(AttackRange))
            return;

        data.Face(data.WayToTarget, RotationSpeed);
        if (data.HasLasted(Duration))
            callback();
    }

    public override void OnFinish(EnemyController enemyController)
    {
        base.OnFinish(enemyController);
        enemyController.Data!.TargetPosition = enemyController.Data.TargetTransform.Position;
    }
}
