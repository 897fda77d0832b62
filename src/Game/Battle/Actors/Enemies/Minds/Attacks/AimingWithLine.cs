using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World.Shots;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Minds.Attacks;

/// <summary>The enemy waits until the hero is in range, then faces him and shows the lines along which it will shoot.</summary>
public sealed class AimingWithLine : AimEnemyBehavior
{
    public float Duration { get; set; }

    /// <summary>Seconds for which the lines stay visible after the end of the behaviour.</summary>
    public float DelayToDisable { get; set; }
    public float RotationSpeed { get; set; } = 5;

    /// <summary>
    /// Whether the lines follow the hero. Otherwise they point to where he stood, and appear once the enemy faces that way.
    /// </summary>
    public bool UpdateTargetPosition { get; set; } = true;
    [Content(Required = true)] public AimingSequence AimingLineSequence { get; set; } = null!;

    public override void OnStart(Action callback, EnemyController enemyController, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, enemyController, damageApplier);
        var data = enemyController.Data!;
        (data.TargetLocked, data.TargetPosition) = (false, data.TargetTransform.Position);
    }

    public override void OnUpdate(Action callback, EnemyController enemyController)
    {
        var data = enemyController.Data!;
        if (!data.TargetLocked && !enemyController.Notices(AttackRange))
            return;

        data.Face(data.TargetPosition - data.Transform.Position, RotationSpeed);
        if (UpdateTargetPosition && data.TargetLocked)
        {
            data.TargetPosition = data.TargetTransform.Position;
            enemyController.AttackController.AimUpdate(AimingLineSequence);
        }
        else if (!data.TargetLocked && (UpdateTargetPosition || data.IsFacingTarget()))
        {
            data.TargetLocked = true;
            enemyController.AttackController.Aim(AimingLineSequence, UpdateTargetPosition);
        }

        if (data.HasLasted(Duration))
            callback();
    }

    public override void OnFinish(EnemyController enemyController)
    {
        base.OnFinish(enemyController);
        enemyController.AttackController.StopAiming(DelayToDisable);
    }
}
