using Embermoor.Battle.Actors.Behaviors;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World.Shots;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Patrolmen;

/// <summary>The patrol repeats without end; the way to the altar runs once.</summary>
public sealed class PatrolmanAI : Asset
{
    [Content(Required = true)] public PatrolmanPattern PatrolmanPattern { get; set; } = null!;
    [Content(Required = true)] public PatrolmanPattern AltarPattern { get; set; } = null!;

    public PatrolmanPattern GetPattern(bool isPatrolPattern) => isPatrolPattern ? PatrolmanPattern : AltarPattern;
}

public sealed class PatrolmanPattern : BehaviorPattern<PatrolmanController, PatrolmanBehavior>;

/// <summary>One thing that patrolmen do. Each start of one, whatever its kind, moves his path on by a point.</summary>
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

    /// <summary>On a path that loops it then never ends.</summary>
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

/// <summary>Fires a volley at the closest enemy. It ends early when there is none.</summary>
public sealed class BehaviorAimingShooting : PatrolmanBehavior
{
    [Content(Required = true)] public ShotSequence ShotSequence { get; set; } = null!;
    public float RotationSpeed { get; set; } = 5;

    public override BehaviorUpdateType Type => BehaviorUpdateType.Late;

    public override void OnStart(Action callback, PatrolmanController actor, IProjectileDamageApplier damageApplier)
    {
        // Or he would twitch his weapon at every point of a quiet round.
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
