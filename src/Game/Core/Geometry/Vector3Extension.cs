using System.Numerics;

namespace Embermoor.Core.Geometry;

/// <summary>Distances on the ground plane: the height doesn't count.</summary>
public static class Vector3Extension
{
    public static float SqrDistanceSimple(this Vector3 a, Vector3 b) => (b - a).SqrDistanceSimple();
    public static float SqrDistanceSimple(this Vector3 a) => a.X * a.X + a.Z * a.Z;
    public static float DistanceSimple(this Vector3 a) => MathF.Sqrt(a.SqrDistanceSimple());
}
