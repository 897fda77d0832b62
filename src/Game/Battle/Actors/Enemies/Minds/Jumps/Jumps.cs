using System.Numerics;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Minds.Jumps;

/// <summary>Leaves the ground, and ends where it lands.</summary>
public abstract class JumpingBase : MoveEnemyBehavior
{
    protected JumpingBase()
    {
        StartAnimatorParameters = [new AnimatorParameter("is_grounded", false)];
        FinishAnimatorParameters = [new AnimatorParameter("is_grounded", true)];
    }

    /// <summary>Set halfway through the jump.</summary>
    public AnimatorParameter[] MidAnimatorParameters { get; set; } = [];

    /// <summary>How high.</summary>
    public float JumpPower { get; set; }

    /// <summary>Units a second along the ground.</summary>
    public float JumpSpeed { get; set; } = 6;

    /// <summary>Degrees a second.</summary>
    public float RotationSpeed { get; set; } = 5;

    /// <summary>An effect that warns whoever stands where it will land, by its id in the battle's table.</summary>
    public string LandingMark { get; set; } = "";

    public override void OnStart(Action callback, EnemyController enemyController, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, enemyController, damageApplier);
        var data = enemyController.Data!;
        data.Rigidbody.Kinematic = true;
        Jump(enemyController, callback, LandingPoint(data) with { Y = data.Transform.Position.Y });
    }

    public override void OnUpdate(Action callback, EnemyController enemyController) { }

    public override void OnFinish(EnemyController enemyController)
    {
        base.OnFinish(enemyController);
        var data = enemyController.Data!;
        data.Rigidbody.Kinematic = false;
        data.CompleteSequence();
        data.Transform.Position = data.Transform.Position with { Y = 0 };
    }

    public override void OnPause(EnemyController enemyController)
    {
        base.OnPause(enemyController);
        enemyController.Data!.Sequence?.Pause();
    }

    public override void OnResume(EnemyController enemyController)
    {
        base.OnResume(enemyController);
        enemyController.Data!.Sequence?.Play();
    }

    public override IEnumerable<string> GetPoolItems() => [LandingMark];

    protected abstract Vector3 LandingPoint(EnemyBehaviorData data);

    /// <summary>It has already turned to where it jumps.</summary>
    protected virtual bool IsAimed => false;

    /// <summary>Shorter ways take as long as this one.</summary>
    protected virtual float ShortestWay => 0;

    private void Jump(EnemyController enemyController, Action callback, Vector3 end)
    {
        var data = enemyController.Data!;
        var way = end - data.Transform.Position;
        var time = MathF.Max(way.Length(), ShortestWay) / JumpSpeed;
        EnvironmentEffectMetaController.Instance.SpawnParticleDuration(LandingMark, null, end with { Y = 0.05f }, Quaternion.Identity, time);
        var sequence = new Sequence(enemyController);
        sequence.Insert(0, data.Transform.JumpTo(end, JumpPower, time).Ease(Ease.Linear));
        if (!IsAimed && way != Vector3.Zero)
        {
            var turn = Turning.AngleBetween(data.Transform.Forward, way);
            var heading = Turning.ToAngles(data.GetRotationByDirection(way)) with { X = 0, Z = 0 };
            sequence.Insert(0, data.Transform.TurnTo(heading, MathF.Min(turn / RotationSpeed, time)).Ease(Ease.Linear));
        }

        if (MidAnimatorParameters.Length > 0)
            sequence.Insert(time / 2, () => SetupAnimations(enemyController.AnimationController, MidAnimatorParameters));

        sequence.OnEnd(callback);
        data.Sequence = sequence;
    }
}

/// <summary>Somewhere nearby.</summary>
public class Jumping : JumpingBase
{
    public int JumpRadius { get; set; }

    protected override Vector3 LandingPoint(EnemyBehaviorData data) =>
        PhysicsNavigation.GetRandomPositionWithBoundCheck(data.Transform.Position, JumpRadius);
}

/// <summary>Somewhere nearby, and it does something in the air.</summary>
public sealed class JumpingWithChance : Jumping;

/// <summary>To the point that an aim has left.</summary>
public sealed class JumpingToAimingPoint : JumpingBase
{
    protected override bool IsAimed => true;
    protected override float ShortestWay => 1;
    protected override Vector3 LandingPoint(EnemyBehaviorData data) => data.TargetPosition;
}

/// <summary>Onto the hero.</summary>
public sealed class ToPlayerPositionJumping : JumpingBase
{
    protected override Vector3 LandingPoint(EnemyBehaviorData data) => data.TargetTransform.Position;
}
