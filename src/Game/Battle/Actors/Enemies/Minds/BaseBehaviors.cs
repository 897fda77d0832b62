using Embermoor.Battle.Actors.Behaviors;

namespace Embermoor.Battle.Actors.Enemies.Minds;

public abstract class AttackEnemyBehavior : EnemyBehavior
{
    protected AttackEnemyBehavior()
    {
        StartAnimatorParameters = [new AnimatorParameter("on_attack")];
        FinishAnimatorParameters = [new AnimatorParameter("on_attack")];
    }

    public override BehaviorUpdateType Type => BehaviorUpdateType.Late;
}

public abstract class AimEnemyBehavior : EnemyBehavior
{
    /// <summary>The enemy notices the hero within this distance.</summary>
    public float AttackRange { get; set; } = 6;

    public sealed override BehaviorUpdateType Type => BehaviorUpdateType.Late;
}

public abstract class IdleEnemyBehavior : EnemyBehavior
{
    public float Duration { get; set; }

    public sealed override BehaviorUpdateType Type => BehaviorUpdateType.Late;
}
