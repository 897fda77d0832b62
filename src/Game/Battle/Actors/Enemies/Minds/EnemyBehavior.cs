using Embermoor.Battle.Logic.Characters;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Minds;

/// <summary>Which of an enemy's ticks drives a behaviour: late in each frame, or each physics step.</summary>
public enum BehaviorUpdateType { Late, Fixed }

/// <summary>
/// One thing that enemies do. All who do it share the asset, at the same time, so what belongs to one of them lies in its
/// <see cref="EnemyBehaviorData"/>. A behaviour ends by calling back once, and touches the enemy no more.
/// </summary>
public abstract class EnemyBehavior : Asset
{
    public AnimatorParameter[] StartAnimatorParameters { get; set; } = [];
    public AnimatorParameter[] FinishAnimatorParameters { get; set; } = [];

    public abstract BehaviorUpdateType Type { get; }

    /// <summary>It needs to know where one can walk.</summary>
    public virtual bool IsUseNavigation => false;

    public virtual void OnStart(Action callback, EnemyController enemyController, IProjectileDamageApplier damageApplier)
    {
        enemyController.Data!.IsPlaying = true;
        SetupAnimations(enemyController.AnimationController, StartAnimatorParameters);
    }

    public abstract void OnUpdate(Action callback, EnemyController enemyController);

    /// <summary>Also when the enemy is stopped in the middle of it.</summary>
    public virtual void OnFinish(EnemyController enemyController)
    {
        enemyController.Data!.IsPlaying = false;
        SetupAnimations(enemyController.AnimationController, FinishAnimatorParameters);
    }

    public virtual void OnPause(EnemyController enemyController)
    {
        enemyController.Data!.IsPlaying = false;
        enemyController.Data.ResetVelocity();
        enemyController.AnimationController?.SetAnimationSpeed(0);
    }

    public virtual void OnResume(EnemyController enemyController)
    {
        enemyController.Data!.IsPlaying = true;
        enemyController.AnimationController?.SetAnimationSpeed(1);
    }

    /// <summary>What it takes from the battle's pools, by id.</summary>
    public virtual IEnumerable<string> GetPoolItems() => [];

    protected static void SetupAnimations(EnemyAnimationController? animationController, AnimatorParameter[] parameters)
    {
        if (animationController?.Animator is not { } animator)
            return;

        foreach (var parameter in parameters)
            parameter.ApplyTo(animator);
    }
}
