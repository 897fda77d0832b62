using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Minds;

/// <summary>The enemy stays where it is until the end of the move.</summary>
public sealed class ZoneControl : MoveEnemyBehavior
{
    public override bool IsUseNavigation => true;

    public override void OnUpdate(Action callback, EnemyController enemyController)
    {
        var data = enemyController.Data!;
        data.MoveDirection = Rotations.SafeNormalize((data.TargetPosition - data.Transform.Position) with { Y = 0 });
        data.ResetVelocity();
        if (IsEndOfMove(data))
            callback();
    }
}
