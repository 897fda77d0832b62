using System.Numerics;
using Embermoor.Core.Geometry;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors;

public static class PhysicsNavigation
{
    private const float StartOffset = 0.25f;
    private const float DistanceToWall = 1;

    /// <summary>Less than the hero's width, so that the place where he stands is free unless he is inside an obstacle.</summary>
    private const float Footing = 0.4f;

    /// <summary>From an obstacle that is further away from a border, nobody is pushed out behind it, however large he is.</summary>
    private const float AtBorder = 2;

    /// <summary>Borders along a shore are only 0.2 units high, so that shots pass over them.</summary>
    private const float BelowShore = 0.1f;

    private static LayerMask Walls => field.Bits != 0 ? field : field = LayerMask.Parse("Obstacle Frame Water");
    private static LayerMask Borders => field.Bits != 0 ? field : field = LayerMask.Parse("Frame Water");

    /// <summary>A random point around an origin, in front of the first wall in its direction, and never beyond the radius.</summary>
    /// <param name="additionalMaxDistance">How far past the point a wall still pushes it back. With 0 it may lie right at a wall.</param>
    public static Vector3 GetRandomPositionWithBoundCheck(
        Vector3 origin, float randomRadius, float sphereRadius = 0.5f, float additionalMaxDistance = 100)
    {
        var point = VisualRandom.InUnitCircle() * randomRadius;
        var offset = new Vector3(point.X, 0, point.Y);
        var direction = Rotations.SafeNormalize(offset);
        var start = origin + direction * StartOffset;
        // A wall further away than that leaves the point where it is anyway.
        var distance = offset.Length() + MathF.Min(additionalMaxDistance, DistanceToWall);
        var isBlocked = Physics.SphereCast(start with { Y = sphereRadius }, sphereRadius, direction, distance, out var wall, Walls);
        // The sphere misses a wall that it touches at the start. Without the ray, whoever stands at a border could jump over it.
        if (Physics.Ray(origin with { Y = BelowShore }, direction, distance, out var touched, Walls)
            && (!isBlocked || touched.Distance < wall.Distance + StartOffset))
        {
            (isBlocked, wall, start) = (true, touched, origin);
        }

        if (!isBlocked)
            return origin + offset;

        var back = (start - wall.Point) with { Y = 0 };
        var beforeWall = wall.Point with { Y = origin.Y } + Rotations.SafeNormalize(back) * MathF.Min(DistanceToWall, back.Length());
        return origin.SqrDistanceSimple(beforeWall) < offset.SqrDistanceSimple() ? beforeWall : origin + offset;
    }

    /// <summary>
    /// Where somebody lands who leaps at the hero: at his place, or if he stands inside an obstacle at a border, in front of it. Whoever
    /// lands in there could be pushed out behind the border.
    /// </summary>
    public static Vector3 GetLandingPoint(Vector3 from, Vector3 hero)
    {
        if (!Physics.Overlaps(hero with { Y = BelowShore }, AtBorder, Borders))
            return hero;

        var way = (from - hero) with { Y = 0 };
        var back = Rotations.SafeNormalize(way) * StartOffset;
        var place = hero;
        for (var left = way.Length(); left > 0 && Physics.Overlaps(place with { Y = Footing }, Footing, Walls); left -= StartOffset)
            place += back;

        return place;
    }
}
