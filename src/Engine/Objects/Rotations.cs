using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Rotations and directions. Angles are in degrees.</summary>
public static class Rotations
{
    private const float ToRadians = MathF.PI / 180;

    public static Quaternion FromAngles(Vector3 angles) =>
        Quaternion.CreateFromYawPitchRoll(angles.Y * ToRadians, angles.X * ToRadians, angles.Z * ToRadians);

    public static Quaternion Yaw(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * ToRadians);

    /// <summary>Each angle in [0, 360).</summary>
    public static Vector3 ToAngles(Quaternion q)
    {
        var sinPitch = 2 * (q.W * q.X - q.Y * q.Z);
        if (MathF.Abs(sinPitch) > 0.99999f)
        {
            // Looking straight up or down: yaw and roll turn about the same axis, so yaw takes all.
            var turn = 2 * MathF.Atan2(q.Y, q.W);
            return new Vector3(Positive(MathF.CopySign(90, sinPitch)), Positive(turn / ToRadians), 0);
        }
        var yaw = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
        var roll = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        return new Vector3(Positive(MathF.Asin(sinPitch) / ToRadians), Positive(yaw / ToRadians), Positive(roll / ToRadians));
    }

    /// <summary>The rotation that looks along a direction; looking along nothing keeps the old one.</summary>
    public static Quaternion LookAlong(Vector3 direction, Quaternion otherwise)
    {
        var d = SafeNormalize(direction);
        if (d == Vector3.Zero)
            return otherwise;
        var yaw = MathF.Atan2(d.X, d.Z);
        return Quaternion.CreateFromYawPitchRoll(yaw, -MathF.Asin(Math.Clamp(d.Y, -1, 1)), 0);
    }

    /// <summary>The vector with length 1; one that is hardly longer than nothing becomes zero.</summary>
    public static Vector3 SafeNormalize(Vector3 v)
    {
        var length = v.Length();
        return length > 1e-5f ? v / length : Vector3.Zero;
    }

    /// <summary>Between two rotations; the factor is held in 0 to 1.</summary>
    public static Quaternion Lerp(Quaternion a, Quaternion b, float t) => Quaternion.Lerp(a, b, Math.Clamp(t, 0, 1));

    /// <summary>Degrees between two directions, 0 when one of them vanishes.</summary>
    public static float AngleBetween(Vector3 a, Vector3 b)
    {
        var lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-10f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) / ToRadians;
    }

    /// <summary>Turns a heading toward another by the shortest way, by at most <paramref name="step"/>.</summary>
    public static float MoveTowardsAngle(float from, float to, float step)
    {
        var way = DeltaAngle(from, to);
        return MathF.Abs(way) <= step ? to : from + MathF.CopySign(step, way);
    }

    /// <summary>The shortest turn from one heading to another, in -180 to 180.</summary>
    public static float DeltaAngle(float from, float to)
    {
        var way = (to - from) % 360;
        return way > 180 ? way - 360 : way < -180 ? way + 360 : way;
    }

    private static float Positive(float degrees)
    {
        degrees %= 360;
        if (degrees < 0)
            degrees += 360;
        return degrees is >= 360 or 0 ? 0 : degrees;
    }
}
