using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots.Moves;

/// <summary>The trajectory of a projectile. A pooled projectile uses the same object for all its flights.</summary>
public interface IProjectileMove
{
    /// <summary>The direction of flight, in which the projectile looks for what it will hit next.</summary>
    Vector3 Direction { get; }

    /// <param name="target">Only followed by those that aim by themselves.</param>
    void OnMoveStarted(Projectile settings, Transform? target);

    /// <summary>Returns the projectile's next position. The caller moves it there.</summary>
    Vector3 MovePosition(Vector3 targetPosition, float speed);

    /// <param name="point">The position to face.</param>
    Quaternion MoveRotation(Vector3 point, ProjectileRotation rotationType);

    /// <summary>Called when something else has turned the projectile, such as a bounce.</summary>
    void OnTurned() { }

    void OnMoved() { }
    void OnMoveEnd() { }
}
