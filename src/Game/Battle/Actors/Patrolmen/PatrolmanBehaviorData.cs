using System.Numerics;
using Embermoor.Battle.Actors.Allies;

namespace Embermoor.Battle.Actors.Patrolmen;

/// <summary>The behaviour state of one patrolman, including his path and how far he is on it.</summary>
/// <param name="movePoints">At least one.</param>
public sealed class PatrolmanBehaviorData(PatrolmanController patrolman, IReadOnlyList<Vector3> movePoints, bool isLooping)
    : AllyBehaviorData(patrolman)
{
    private int _movePointIndex = -1;

    /// <summary>The point of the path that the patrolman walks to. Valid once his first behaviour has started.</summary>
    public Vector3 MovePoint => movePoints[_movePointIndex];
    public bool HasReachedLastPoint => _movePointIndex >= movePoints.Count - 1;

    public override void Reset() => TryAdvance();

    /// <summary>Heads for the next point. False at the end of a path that doesn't loop.</summary>
    public bool TryAdvance()
    {
        if (HasReachedLastPoint && !isLooping)
            return false;

        _movePointIndex = (_movePointIndex + 1) % movePoints.Count;
        return true;
    }
}
