using Embermoor.Battle.Actors.Behaviors;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Actors.Enemies.Minds;

/// <summary>When a move ends: never, after a time, near the hero, or at whichever of the two comes first.</summary>
public enum EndOfMoveCondition { None, Duration, Radius, DurationOrRadius }

public abstract class MoveEnemyBehavior : EnemyBehavior
{
    protected MoveEnemyBehavior()
    {
        StartAnimatorParameters = [new AnimatorParameter("move_speed", 1)];
        FinishAnimatorParameters = [new AnimatorParameter("move_speed", 0)];
    }

    public EndOfMoveCondition EndOfMoveCondition { get; set; }
    public float Duration { get; set; }
    public float Radius { get; set; }

    public sealed override BehaviorUpdateType Type => BehaviorUpdateType.Fixed;

    public override void OnStart(Action callback, EnemyController enemyController, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, enemyController, damageApplier);
        enemyController.Data!.Rigidbody.Kinematic = false;
        enemyController.FxController?.PlayMove();
    }

    public override void OnFinish(EnemyController enemyController)
    {
        base.OnFinish(enemyController);
        enemyController.FxController?.StopMove();
    }

    /// <summary>Whether the move is over. Also advances the behaviour's timer, so it must be called once a tick.</summary>
    protected bool IsEndOfMove(EnemyBehaviorData data) => EndOfMoveCondition switch
    {
        EndOfMoveCondition.Duration => data.HasLasted(Duration),
        EndOfMoveCondition.Radius => IsNear(data),
        EndOfMoveCondition.DurationOrRadius => data.HasLasted(Duration) || IsNear(data),
        _ => false,
    };

    private bool IsNear(EnemyBehaviorData data) => (data.WayToTarget with { Y = 0 }).LengthSquared() < Radius * Radius;
}
