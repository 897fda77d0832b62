namespace Embermoor.Battle.Actors.Enemies.Minds;

/// <summary>Stands for a while.</summary>
public sealed class Idle : IdleEnemyBehavior
{
    public override void OnUpdate(Action callback, EnemyController enemyController)
    {
        var data = enemyController.Data!;
        data.ResetVelocity();
        if (data.HasLasted(Duration))
            callback();
    }

    public override void OnFinish(EnemyController enemyController)
    {
        base.OnFinish(enemyController);
        enemyController.Data!.Rigidbody.Kinematic = false;
    }
}
