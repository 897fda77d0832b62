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
            // Gimbal lock: looking straight up or down, yaw and roll share an axis, so it all goes into yaw.
            var turn = 2 * MathF.Atan2(q.Y, q.W);
            return new Vector3(Positive(MathF.CopySign(90, sinPitch)), Positive(turn / ToRadians), 0);
        }

        var yaw = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
        var roll = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        return new Vector3(Positive(MathF.Asin(sinPitch) / ToRadians), Positive(yaw / ToRadians), Positive(roll / ToRadians));
    }

    /// <summary>The rotation that looks along a direction, or the fallback if the direction is zero.</summary>
    public static Quaternion LookAlong(Vector3 direction, Quaternion otherwise)
    {
        var d = SafeNormalize(direction);
        if (d == Vector3.Zero)
            return otherwise;

        // Everything that walks or flies asks in every step, and a level direction needs no trigonometry.
        if (d.Y == 0)
            return Quaternion.Normalize(d.Z >= 0 ? new Quaternion(0, d.X, 0, 1 + d.Z) : new Quaternion(0, 1 - d.Z, 0, d.X));

        var yaw = MathF.Atan2(d.X, d.Z);
        return Quaternion.CreateFromYawPitchRoll(yaw, -MathF.Asin(Math.Clamp(d.Y, -1, 1)), 0);
    }

    /// <summary>The normalised vector, or zero if it is almost zero.</summary>
    public static Vector3 SafeNormalize(Vector3 v)
    {
        var length = v.Length();
        return length > 1e-5f ? v / length : Vector3.Zero;
    }

    /// <summary>Interpolates between two rotations; the factor is clamped to 0 to 1.</summary>
    public static Quaternion Lerp(Quaternion a, Quaternion b, float t) => Quaternion.Lerp(a, b, Math.Clamp(t, 0, 1));

    /// <summary>The angle between two directions in degrees; 0 if either is zero.</summary>
    public static float AngleBetween(Vector3 a, Vector3 b)
    {
        var lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-10f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) / ToRadians;
    }

    /// <summary>Moves an angle toward another along the shorter arc, by at most <paramref name="step"/>.</summary>
    public static float MoveTowardsAngle(float from, float to, float step)
    {
        var delta = DeltaAngle(from, to);
        return MathF.Abs(delta) <= step ? to : from + MathF.CopySign(step, delta);
    }

    /// <summary>The shortest signed difference between two angles, from -180 to 180.</summary>
    public static float DeltaAngle(float from, float to)
    {
        var delta = (to - from) % 360;
        return delta > 180 ? delta - 360 : delta < -180 ? delta + 360 : delta;
    }

    private static float Positive(float degrees)
    {
        degrees %= 360;
        if (degrees < 0)
            degrees += 360;
        return degrees is >= 360 or 0 ? 0 : degrees;
    }
}
