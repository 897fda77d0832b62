using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors;

public static class PhysicsNavigation
{
    private const float StartOffset = 0.25f;
    private const float DistanceToWall = 1;

    private static LayerMask Walls => field.Bits != 0 ? field : field = LayerMask.Parse("Obstacle Frame Water");

    /// <summary>A random place around another one, before the first wall on the straight way there.</summary>
    public static Vector3 GetRandomPositionWithBoundCheck(Vector3 origin, float randomRadius, float sphereRadius = 0.5f)
    {
        var place = VisualRandom.InUnitCircle() * randomRadius;
        var way = new Vector3(place.X, 0, place.Y);
        var direction = Rotations.SafeNormalize(way);
        var start = origin + direction * StartOffset;
        if (!Physics.SphereCast(start with { Y = sphereRadius }, sphereRadius, direction, way.Length(), out var wall, Walls))
            return origin + way;

        var back = (start - wall.Point) with { Y = 0 };
        return wall.Point with { Y = origin.Y } + Rotations.SafeNormalize(back) * MathF.Min(DistanceToWall, back.Length());
    }
}
