using System.Numerics;
using Embermoor.Battle.Actors.Behaviors;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Pets.Minds;

public abstract class MovePetBehavior : PetBehavior
{
    /// <summary>Distance at which a point counts as reached.</summary>
    protected const float ArrivalDistance = 1;

    protected MovePetBehavior()
    {
        StartAnimatorParameters = [new AnimatorParameter("move_speed", 1)];
        FinishAnimatorParameters = [new AnimatorParameter("move_speed", 0)];
    }

    public float RotationSpeed { get; set; } = 5;

    public sealed override BehaviorUpdateType Type => BehaviorUpdateType.Fixed;
    public sealed override bool IsUseNavigation => true;

    public override void OnFinish(PetController actor)
    {
        base.OnFinish(actor);
        actor.Data.ResetVelocity();
    }

    protected static Vector3 GetEmptyPointNear(PetBehaviorData data, float radius)
    {
        var place = data.Place;
        var point = PhysicsNavigation.GetRandomPositionWithBoundCheck(place, radius, additionalMaxDistance: 0);
        return data.KeepOnGround(point with { Y = place.Y });
    }
}

/// <summary>Strolls around its place beside the hero, or runs back to it.</summary>
public sealed class FollowingMovement : MovePetBehavior
{
    /// <summary>If the pet is farther from its place than this, it runs back instead of strolling.</summary>
    public float RadiusToFollowWalk { get; set; } = 5;

    /// <summary>A running pet stops at this distance from its place.</summary>
    public float RadiusToFollowRun { get; set; } = 2;
    public float WalkSpeed { get; set; } = 1;
    public float RunSpeed { get; set; } = 9;

    /// <summary>Shortest duration of a stroll in seconds.</summary>
    public float DurationMin { get; set; } = 1;

    /// <summary>Longest duration of a stroll in seconds.</summary>
    public float DurationMax { get; set; } = 3;

    public override void OnStart(Action callback, PetController actor, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, actor, damageApplier);
        var data = actor.Data;
        var place = data.Place;
        (data.TargetPosition, data.MoveSpeed, data.BehaviorDuration) = IsLeftBehind(data)
            ? (place, RunSpeed, 0)
            : (GetEmptyPointNear(data, (int)RadiusToFollowWalk), WalkSpeed, VisualRandom.Range(DurationMin, DurationMax));
    }

    public override void OnUpdate(Action callback, PetController actor)
    {
        var data = actor.Data;
        data.ResetVelocity();
        var (isTimeUp, isRunning) = (data.HasLasted(data.BehaviorDuration), data.MoveSpeed == RunSpeed);
        var way = data.WayTo(data.TargetPosition);
        if (isRunning ? way.Length() <= RadiusToFollowRun : way.Length() <= ArrivalDistance || isTimeUp || IsLeftBehind(data))
        {
            callback();
            return;
        }

        if (isRunning)
            data.TargetPosition = data.Place;
        data.WalkAlong(way, data.MoveSpeed, RotationSpeed);
    }

    private bool IsLeftBehind(PetBehaviorData data) => data.WayTo(data.Place).Length() > RadiusToFollowWalk;
}

/// <summary>Waits, then goes to a point near its place beside the hero.</summary>
public sealed class ToPlayerMovement : MovePetBehavior
{
    private const float Waiting = -1;

    /// <summary>
    /// If the hero's distance to the pet's goal is larger than this, he was teleported, and the pet takes a new goal beside him.
    /// </summary>
    private const float TeleportDistance = 20;

    public float Delay { get; set; } = 1;
    public float RadiusToFollow { get; set; } = 2;
    public float MoveSpeed { get; set; } = 9;

    public override void OnStart(Action callback, PetController actor, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, actor, damageApplier);
        actor.Data.MoveSpeed = Waiting;
    }

    public override void OnUpdate(Action callback, PetController actor)
    {
        var data = actor.Data;
        data.ResetVelocity();
        if (!data.HasLasted(Delay))
            return;

        var place = data.Place;
        if (data.MoveSpeed == Waiting || Vector3.Distance(place, data.TargetPosition) > TeleportDistance)
            (data.TargetPosition, data.MoveSpeed) = (GetEmptyPointNear(data, RadiusToFollow), MoveSpeed);

        var way = data.WayTo(data.TargetPosition);
        if (way.Length() > ArrivalDistance)
            data.WalkAlong(way, data.MoveSpeed, RotationSpeed);
        else
            callback();
    }
}
