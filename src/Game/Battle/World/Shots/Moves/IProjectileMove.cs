using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots.Moves;

/// <summary>The way of a projectile. One object serves all flights of a pooled one.</summary>
public interface IProjectileMove
{
    /// <summary>Where the projectile looks for what it will hit next.</summary>
    Vector3 Direction { get; }

    /// <param name="target">Only followed by those that aim by themselves.</param>
    void OnMoveStarted(Projectile settings, Transform? target);

    /// <summary>The next place. The caller goes there.</summary>
    Vector3 MovePosition(Vector3 targetPosition, float speed);

    /// <param name="point">What to face.</param>
    Quaternion MoveRotation(Vector3 point, ProjectileRotation rotationType);

    /// <summary>Something else than the move has turned the projectile.</summary>
    void OnTurned() { }

    void OnMoved() { }
    void OnMoveEnd() { }
}
