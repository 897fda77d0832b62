using System.Numerics;
using System.Runtime.CompilerServices;
using Embermoor.Battle.Actors.Breakables;
using Embermoor.Core;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Spawning;

/// <summary>
/// Finds the nearest enemy whom a shot can reach. Results are cached by position for one frame, since many ask from the same place.
/// </summary>
public sealed class EnemyTargetSelector
{
    private const float MinRealBodyRadius = 0.001f;

    /// <summary>Height of the lowest shots. Lines of fire from lower positions are checked at this height.</summary>
    private const float MuzzleHeight = 0.9f;

    /// <summary>Half the width of most shots. Something that only their middle would clear still stops them.</summary>
    private const float ShotRadius = 0.15f;

    /// <summary>Distance from the middle of the hero's body to the muzzle of his weapon.</summary>
    private const float Arm = 0.9f;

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
            if (distance < bound && IsInLineOfFire(enemy, position))
                (closest, bound) = (enemy, distance);
        }

        return closest;
    }

    /// <summary>
    /// Whether there is no wall between the position and the enemy. Crates and barrels don't count, since shots break them.
    /// </summary>
    public static bool IsInLineOfFire(EnemyController enemy, Vector3 position)
    {
        position.Y = MathF.Max(position.Y, MuzzleHeight);
        var way = (enemy.Transform.Position - position) with { Y = 0 };
        // The hero can stand in a wall that he may cross, where shots and claws don't reach him. So his weapon has to stick out of it.
        if (IsInWall(position) && IsInWall(position + Rotations.SafeNormalize(way) * Arm))
            return false;

        var hits = new RayHits();
        var count = Physics.SphereCastAll(
            position, ShotRadius, way, way.Length() - enemy.EnemySetting.BodyRadius, hits, Layers.ObstacleMask);
        for (var i = 0; i < count; i++)
        {
            if (hits[i].Collider.GetInParents<BreakableObjectItem>() == null)
                return false;
        }

        return true;
    }

    private static bool IsInWall(Vector3 muzzle) => Physics.Overlaps(muzzle, ShotRadius, Layers.ObstacleMask);

    private static float SqrDistanceToEnemyBody(EnemyController enemy, Vector3 position)
    {
        var squared = Vector3.DistanceSquared(enemy.Transform.Position, position);
        var radius = enemy.EnemySetting.BodyRadius;
        var gap = radius < MinRealBodyRadius ? MathF.Sqrt(squared) : MathF.Sqrt(squared) - radius;
        return gap * gap;
    }

    [InlineArray(4)]
    private struct RayHits
    {
        private RayHit _first;
    }
}
