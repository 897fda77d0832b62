using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Actors.Enemies.Minds.Jumps;

/// <summary>The enemy vanishes and comes back at another place. Nobody can touch it meanwhile.</summary>
public sealed class Teleporting : MoveEnemyBehavior
{
    public int TeleportRadius { get; set; }

    /// <summary>Seconds from the start of the behaviour until the enemy is moved to its new place.</summary>
    public float StartDelay { get; set; }

    /// <summary>Seconds from the move to the new place until the end of the behaviour.</summary>
    public float FinishDelay { get; set; }

    /// <summary>Seconds from the start of the behaviour to the effect of leaving.</summary>
    public float FxStartDelay { get; set; }

    /// <summary>Seconds from the start of the behaviour to the effect of coming back.</summary>
    public float FxFinishDelay { get; set; }

    public override bool IsUseNavigation => true;

    public override void OnStart(Action callback, EnemyController enemyController, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, enemyController, damageApplier);
        enemyController.ToggleIgnore(true);
        enemyController.FxController?.TeleportStart(FxStartDelay);
        enemyController.FxController?.TeleportFinish(FxFinishDelay);
    }

    public override void OnUpdate(Action callback, EnemyController enemyController)
    {
        var data = enemyController.Data!;
        data.ResetVelocity();
        data.BehaviorTimer += EnemyBehaviorData.Step;
        if (!data.IsStartDelayFinish)
        {
            if (data.BehaviorTimer < StartDelay)
                return;

            data.IsStartDelayFinish = true;
            data.Transform.Position = PhysicsNavigation.GetRandomPositionWithBoundCheck(data.Transform.Position, TeleportRadius);
            return;
        }

        if (!data.IsFinishDelayStart)
        {
            data.IsFinishDelayStart = true;
            SetupAnimations(enemyController, FinishAnimatorParameters);
        }

        if (data.BehaviorTimer >= StartDelay + FinishDelay)
            callback();
    }

    public override void OnFinish(EnemyController enemyController)
    {
        base.OnFinish(enemyController);
        enemyController.ToggleIgnore(false);
        enemyController.Data!.ResetVelocity();
    }
}
