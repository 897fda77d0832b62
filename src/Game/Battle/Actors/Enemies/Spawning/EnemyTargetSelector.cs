using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Spawning;

/// <summary>Finds the nearest enemy. Results are cached by position for one frame, since many ask from the same place.</summary>
public sealed class EnemyTargetSelector
{
    private const float MinRealBodyRadius = 0.001f;

    private readonly Dictionary<Vector3, EnemyController?> _cachedEnemyControllers = [];
    private long _cacheRefreshFrame = -1;

    /// <summary>The nearest enemy within the range, or null. The range is measured to the surface of the enemy's body.</summary>
    public EnemyController? GetClosestTargetFrom(IReadOnlyList<EnemyController> enemies, Vector3 position, float range)
    {
        if (enemies.Count == 0)
            return null;

        if (Frame.Count != _cacheRefreshFrame)
        {
            _cacheRefreshFrame = Frame.Count;
            _cachedEnemyControllers.Clear();
        }
        else if (_cachedEnemyControllers.TryGetValue(position, out var known))
        {
            return known;
        }

        return _cachedEnemyControllers[position] = GetNewClosest(enemies, position, range);
    }

    private static EnemyController? GetNewClosest(IReadOnlyList<EnemyController> enemies, Vector3 position, float range)
    {
        EnemyController? closest = null;
        var bound = range * range;
        for (var i = 0; i < enemies.Count; i++)
        {
            var enemy = enemies[i];
            if (enemy.IsIgnoring || !enemy.IsAlive)
                continue;

            var distance = SqrDistanceToEnemyBody(enemy, position);
            if (distance < bound)
                (closest, bound) = (enemy, distance);
        }

        return closest;
    }

    private static float SqrDistanceToEnemyBody(EnemyController enemy, Vector3 position)
    {
        var squared = Vector3.DistanceSquared(enemy.Transform.Position, position);
        var radius = enemy.EnemySetting.BodyRadius;
        var gap = radius < MinRealBodyRadius ? MathF.Sqrt(squared) : MathF.Sqrt(squared) - radius;
        return gap * gap;
    }
}
