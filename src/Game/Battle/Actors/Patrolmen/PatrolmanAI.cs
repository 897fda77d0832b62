using Embermoor.Battle.Actors.Behaviors;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World.Shots;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Patrolmen;

/// <summary>The two patterns of a patrolman: the patrol, which repeats without end, and the way to the altar, which runs once.</summary>
public sealed class PatrolmanAI : Asset
{
    [Content(Required = true)] public PatrolmanPattern PatrolmanPattern { get; set; } = null!;
    [Content(Required = true)] public PatrolmanPattern AltarPattern { get; set; } = null!;

    public PatrolmanPattern GetPattern(bool isPatrolPattern) => isPatrolPattern ? PatrolmanPattern : AltarPattern;
}

public sealed class PatrolmanPattern : BehaviorPattern<PatrolmanController, PatrolmanBehavior>;

/// <summary>One step of a patrolman's pattern. Whenever any behaviour starts, the next point of his path becomes his goal.</summary>
public abstract class PatrolmanBehavior : Behavior<PatrolmanController>;

/// <summary>Walks to the next point of his path, or along all of it.</summary>
public sealed class BehaviorMoveToPoints : PatrolmanBehavior
{
    private const float ArrivalDistance = 1;

    public BehaviorMoveToPoints()
    {
        StartAnimatorParameters = [new AnimatorParameter("move_speed", 1)];
        FinishAnimatorParameters = [new AnimatorParameter("move_speed", 0)];
    }

    public float MoveSpeed { get; set; } = 9;
    public float RotationSpeed { get; set; } = 5;

    /// <summary>Whether the behaviour ends only at the last point of the path. On a looping path it then never ends.</summary>
    public bool MoveAllPathBeforeCallback { get; set; }

    public override BehaviorUpdateType Type => BehaviorUpdateType.Fixed;

    public override void OnUpdate(Action callback, PatrolmanController actor)
    {
        var data = actor.Data;
        data.ResetVelocity();
        var way = data.WayTo(data.MovePoint);
        if (way.Length() > ArrivalDistance)
            data.WalkAlong(way, MoveSpeed, RotationSpeed);
        else if (!MoveAllPathBeforeCallback || !data.TryAdvance())
            callback();
    }
}

/// <summary>The patrolman fires a volley at the closest enemy. The behaviour ends early when there is none.</summary>
public sealed class BehaviorAimingShooting : PatrolmanBehavior
{
    [Content(Required = true)] public ShotSequence ShotSequence { get; set; } = null!;
    public float RotationSpeed { get; set; } = 5;

    public override BehaviorUpdateType Type => BehaviorUpdateType.Late;

    public override void OnStart(Action callback, PatrolmanController actor, IProjectileDamageApplier damageApplier)
    {
        // Otherwise the attack animation would play at every point of the path, even without an enemy.
        if (!actor.Data.KeepAiming(RotationSpeed))
        {
            callback();
            return;
        }

        base.OnStart(callback, actor, damageApplier);
        actor.Data.AttackController.Shot(ShotSequence, callback);
    }

    public override void OnUpdate(Action callback, PatrolmanController actor)
    {
        if (!actor.Data.KeepAiming(RotationSpeed))
            callback();
    }
}
