using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Behaviors;

/// <summary>What one actor has in mind. Its behaviours are shared with others, so they keep everything here.</summary>
public abstract class BehaviorData(Transform transform, Body rigidbody)
{
    /// <summary>Both physics steps and frames are as long.</summary>
    public const float Step = 1f / Clock.Rate;

    public Transform Transform { get; } = transform;
    public Body Rigidbody { get; } = rigidbody;

    /// <summary>One behaviour leaves it to the next.</summary>
    public Vector3 TargetPosition { get; set; }
    public float BehaviorTimer { get; set; }

    /// <summary>A behaviour runs and isn't paused.</summary>
    public bool IsPlaying { get; set; }

    /// <summary>Before each behaviour.</summary>
    public virtual void Reset() => BehaviorTimer = 0;

    public void ResetVelocity()
    {
        if (!Rigidbody.Exists() || Rigidbody.Kinematic || Rigidbody.AtRest)
            return;

        Rigidbody.Velocity = Vector3.Zero;
        Rigidbody.AngularVelocity = 0;
    }

    /// <summary>Turns about the vertical axis only. Without a direction it is the present one.</summary>
    public Quaternion GetRotationByDirection(Vector3 direction) => Rotations.LookAlong(direction with { Y = 0 }, Transform.Rotation);

    public Quaternion GetDeltaRotationByDirection(Vector3 direction, float rotationSpeed) =>
        Rotations.Lerp(Transform.Rotation, GetRotationByDirection(direction), Step * rotationSpeed);

    /// <summary>One step of a turn.</summary>
    public void Face(Vector3 direction, float rotationSpeed) => Transform.Rotation = GetDeltaRotationByDirection(direction, rotationSpeed);

    /// <summary>Lets the time of one tick pass, and says whether the behaviour has lasted so long.</summary>
    public bool HasLasted(float duration)
    {
        BehaviorTimer += Step;
        return BehaviorTimer >= duration - Step / 2;
    }
}
