using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Behaviors;

/// <summary>
/// The state of one actor's behaviours: target, timers and movement. Behaviours are assets that actors share, so they can't store any state
/// themselves.
/// </summary>
public abstract class BehaviorData(Transform transform, Body rigidbody)
{
    /// <summary>Length of a tick in seconds, both for physics steps and for late updates.</summary>
    public const float Step = 1f / Clock.Rate;

    public Transform Transform { get; } = transform;
    public Body Rigidbody { get; } = rigidbody;

    /// <summary>The position that the current behaviour walks to or aims at. It stays set for the next behaviour.</summary>
    public Vector3 TargetPosition { get; set; }
    public float BehaviorTimer { get; set; }

    /// <summary>Whether a behaviour is running and not paused.</summary>
    public bool IsPlaying { get; set; }

    /// <summary>Resets the data for the next behaviour.</summary>
    public virtual void Reset() => BehaviorTimer = 0;

    public void ResetVelocity()
    {
        if (!Rigidbody.Exists() || Rigidbody.Kinematic || Rigidbody.AtRest)
            return;

        Rigidbody.Velocity = Vector3.Zero;
        Rigidbody.AngularVelocity = 0;
    }

    /// <summary>
    /// The rotation that faces a direction, about the vertical axis only. For a zero direction this is the current rotation.
    /// </summary>
    public Quaternion GetRotationByDirection(Vector3 direction) => Rotations.LookAlong(direction with { Y = 0 }, Transform.Rotation);

    public Quaternion GetDeltaRotationByDirection(Vector3 direction, float rotationSpeed) =>
        Rotations.Lerp(Transform.Rotation, GetRotationByDirection(direction), Step * rotationSpeed);

    /// <summary>
    /// Turns the actor toward a direction for one tick. The turning speed is a multiple of the remaining angle per second.
    /// </summary>
    public void Face(Vector3 direction, float rotationSpeed) => Transform.Rotation = GetDeltaRotationByDirection(direction, rotationSpeed);

    /// <summary>Adds one tick to the behaviour's timer. Returns whether the behaviour has lasted for this duration in seconds.</summary>
    public bool HasLasted(float duration)
    {
        BehaviorTimer += Step;
        return BehaviorTimer >= duration - Step / 2;
    }
}
