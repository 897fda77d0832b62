using System.Numerics;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>Notices when an enemy has arrived, or is held up on its way.</summary>
public sealed class EnemyBehaviorNavigationData(EnemyBehaviorData data)
{
    private const float SquaredReach = 0.6f;
    private const float SimilarDelay = 0.2f;

    private Vector3 _previousPosition;
    private float _similarTimer;

    /// <summary>The enemy has hardly moved for <see cref="SimilarDelay"/> seconds although it walks.</summary>
    public bool IsHeldUp => _similarTimer > SimilarDelay;

    public bool IsNewTarget() => Vector3.DistanceSquared(data.Transform.Position, data.TargetPosition) < SquaredReach || IsHeldUp;

    public void SetNewTarget(Vector3 position) => (data.TargetPosition, _similarTimer) = (position, 0);

    public void UpdateNavigationInfo()
    {
        var position = data.Transform.Position;
        _similarTimer = Tenths(position) == Tenths(_previousPosition) ? _similarTimer + EnemyBehaviorData.Step : 0;
        _previousPosition = position;
    }

    private static (int, int, int) Tenths(Vector3 p) => ((int)(p.X * 10), (int)(p.Y * 10), (int)(p.Z * 10));
}
