using System.Numerics;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Actors.Enemies.Minds.Jumps;

/// <summary>The enemy jumps to a landing point. Ends at the landing.</summary>
public abstract class JumpingBase : MoveEnemyBehavior
{
    protected JumpingBase()
    {
        StartAnimatorParameters = [new AnimatorParameter("is_grounded", false)];
        FinishAnimatorParameters = [new AnimatorParameter("is_grounded", true)];
    }

    /// <summary>Animator parameters that are set halfway through the jump.</summary>
    public AnimatorParameter[] MidAnimatorParameters { get; set; } = [];

    /// <summary>Height of the jump's highest point.</summary>
    public float JumpPower { get; set; }

    /// <summary>Speed along the ground in units a second.</summary>
    public float JumpSpeed { get; set; } = 6;

    /// <summary>
    /// Speed in degrees a second at which the enemy turns toward the landing point in flight. It turns faster if it wouldn't be done in
    /// time.
    /// </summary>
    public float RotationSpeed { get; set; } = 5;

    /// <summary>Asset id of an effect that marks the landing point during the jump, as a warning.</summary>
    public string LandingMark { get; set; } = "";

    /// <summary>Asset id of the effect that plays at the landing.</summary>
    public string LandingEffect { get; set; } = "";

    public override bool IsUseNavigation => true;

    public override void OnStart(Action callback, EnemyController enemyController, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, enemyController, damageApplier);
        var data = enemyController.Data!;
        data.Rigidbody.Kinematic = true;
        var end = LandingPoint(data) with { Y = 0 };
        var time = MathF.Max(Vector3.Distance(data.Transform.Position, end), ShortestWay) / JumpSpeed;
        data.Leap.Begin(end, JumpPower, time);
        if (!IsAimed)
            data.Leap.TurnAhead(RotationSpeed);

        EnvironmentEffectMetaController.Instance.SpawnParticleDuration(
            LandingMark, null, end with { Y = 0.05f }, Quaternion.Identity, time, enemyController);
    }

    public override void OnUpdate(Action callback, EnemyController enemyController)
    {
        var leap = enemyController.Data!.Leap;
        var before = leap.Progress;
        if (!leap.IsOver)
            leap.Move();

        if (before < 0.5f && leap.Progress >= 0.5f)
            SetupAnimations(enemyController, MidAnimatorParameters);

        if (!leap.IsOver)
            return;

        EnvironmentEffectMetaController.Instance.SpawnParticle(LandingEffect, enemyController.Transform.Position, Quaternion.Identity);
        callback();
    }

    public override void OnFinish(EnemyController enemyController)
    {
        base.OnFinish(enemyController);
        enemyController.Data!.Rigidbody.Kinematic = false;
        enemyController.Data.Leap.Land();
    }

    public override IEnumerable<string> GetPoolItems() => [LandingMark, LandingEffect];

    protected abstract Vector3 LandingPoint(EnemyBehaviorData data);

    /// <summary>Whether the enemy already faces the landing point, so that it doesn't turn in flight.</summary>
    protected virtual bool IsAimed => false;

    /// <summary>Shortest distance in units for which the duration is calculated. Shorter jumps take as much time.</summary>
    protected virtual float ShortestWay => 0;
}

/// <summary>The enemy jumps to a random place nearby.</summary>
public class Jumping : JumpingBase
{
    public int JumpRadius { get; set; }

    protected override Vector3 LandingPoint(EnemyBehaviorData data) =>
        PhysicsNavigation.GetRandomPositionWithBoundCheck(data.Transform.Position, JumpRadius);
}

/// <summary>The same as <see cref="Jumping"/>. Enemies' patterns use this name for jumps with an attack in flight.</summary>
public sealed class JumpingWithChance : Jumping;

/// <summary>The enemy jumps to the landing point that a <see cref="JumpAim"/> has chosen.</summary>
public sealed class JumpingToAimingPoint : JumpingBase
{
    protected override bool IsAimed => true;
    protected override float ShortestWay => 1;
    protected override Vector3 LandingPoint(EnemyBehaviorData data) => data.TargetPosition;
}

/// <summary>The enemy jumps to where the hero stands at the start.</summary>
public sealed class ToPlayerPositionJumping : JumpingBase
{
    protected override Vector3 LandingPoint(EnemyBehaviorData data) =>
        PhysicsNavigation.GetLandingPoint(data.Transform.Position, data.TargetTransform.Position);
}
