using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Core.Geometry;

public static class MathHelper
{
    /// <summary>The smallest normal float. <see cref="float.Epsilon"/> is denormal, and some processors treat that as 0.</summary>
    private const float Epsilon = 1.17549435e-38f;
    private const float RelativeTolerance = 0.000001f;

    /// <summary>The yaw of a rotation, without its pitch and roll.</summary>
    public static Quaternion OnlyY(this Quaternion q) => Rotations.Yaw(Rotations.ToAngles(q).Y);

    public static bool AlmostZero(this float baseValue) => MathF.Abs(baseValue) < Epsilon;
    public static bool AlmostEqual(this float baseValue, float compareTo) => (baseValue - compareTo).AlmostZero();

    /// <summary>Whether two vectors are equal, apart from rounding errors.</summary>
    public static bool ApproximatelyEqual(this Vector3 a, Vector3 b) => IsNear(a.X, b.X) && IsNear(a.Y, b.Y) && IsNear(a.Z, b.Z);

    private static bool IsNear(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(RelativeTolerance * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * Epsilon);
}
