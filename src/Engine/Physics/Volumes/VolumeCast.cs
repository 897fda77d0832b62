/*
 * Finds where a ray, or a sphere moving along it, first enters one volume. Hits moves the ray into
 * the volume's frame and grows the shape by the radius, so that each test is a plain ray against a
 * larger shape. Anything but a box goes to HitsCapsule, which tries the side and the round ends
 * through Root. A box goes to HitsBox, and with a radius HitsRoundBox continues from the distance
 * found there. The distance and normal describe a hit only when the result is true.
 */
using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Raycasts and sphere casts against a single volume.</summary>
internal static class VolumeCast
{
    // A ray that continues from a surface it has hit must neither hit it again nor slip through.
    private const float Skin = 1e-4f;

    /// <param name="length">Only nearer hits count.</param>
    /// <returns>False also when the start is inside.</returns>
    public static bool Hits(
        in Volume volume, Vector3 from, Vector3 direction, float radius, float length, out float distance, out Vector3 normal)
    {
        // Centre lies on the ground plane, so its Y is the world's Z. Heights count from the
        // middle: with Low 0, High 2 and from.Y 1.5, start.Y is 0.5 and tall is 1.
        var start = new Vector3(from.X - volume.Centre.X, from.Y - (volume.Low + volume.High) / 2, from.Z - volume.Centre.Y);
        var tall = (volume.High - volume.Low) / 2;
        var reach = volume.Margin + radius;
        if (!volume.IsBox)
            return HitsCapsule(start, direction, tall, reach, length, out distance, out normal);

        start = ToLocal(volume, start);
        direction = ToLocal(volume, direction);
        var half = new Vector3(volume.Half.X, tall, volume.Half.Y);
        // Growing by reach keeps the corners square, and that is the final shape for a ray without
        // a radius.
        var around = half + new Vector3(reach);
        var hit = HitsBox(start, direction, around, length, out distance, out normal);
        // The bounding box of the rounded box is hit first, or already contains the origin.
        if (radius > 0 && (hit || Contains(around, start)))
            hit = HitsRoundBox(start, direction, half, reach, length, ref distance, out normal);
        if (!hit)
            return false;

        // Only x and z were turned into the box's frame, so only they turn back.
        var level = volume.ToWorld(new Vector2(normal.X, normal.Z));
        normal = new Vector3(level.X, normal.Y, level.Y);
        return true;
    }

    private static bool Contains(Vector3 half, Vector3 point) =>
        MathF.Abs(point.X) < half.X && MathF.Abs(point.Y) < half.Y && MathF.Abs(point.Z) < half.Z;

    private static bool HitsCapsule(Vector3 start, Vector3 direction, float tall, float reach, float length,
        out float distance, out Vector3 normal)
    {
        distance = length;
        normal = default;
        // Runs from the nearest point of the axis to the start. Closer than reach less Skin, the
        // start is inside; in the thin shell beyond, it counts as on the surface and can still hit
        // at distance 0.
        var away = start - new Vector3(0, Math.Clamp(start.Y, -tall, tall), 0);
        var inner = MathF.Max(0, reach - Skin);
        if (away.LengthSquared() < inner * inner)
            return false;

        var axis = 0f;
        var found = false;
        if (tall > 0)
        {
            // The side is tested on the ground plane alone. A vertical ray has no level part and
            // can only enter through an end.
            var level = direction with { Y = 0 };
            var a = level.LengthSquared();
            if (a > 1e-12f
                && Root(a, start.X * level.X + start.Z * level.Z, start.X * start.X + start.Z * start.Z - reach * reach, out var t)
                && t <= distance && MathF.Abs(start.Y + direction.Y * t) <= tall)
            {
                (distance, axis, found) = (t, start.Y + direction.Y * t, true);
            }
        }

        // With tall at 0 both ends coincide and the loop runs once.
        for (var end = -tall; ; end = tall)
        {
            var s = start with { Y = start.Y - end };
            // The first hit may lie exactly at length; after that only a strictly nearer one
            // replaces it.
            if (Root(direction.LengthSquared(), Vector3.Dot(s, direction), s.LengthSquared() - reach * reach, out var t)
                && (found ? t < distance : t <= distance))
            {
                (distance, axis, found) = (t, end, true);
            }

            if (end >= tall)
                break;
        }

        // The hit lies reach away from the axis point at this height, so dividing by reach gives
        // unit length. The lower limit avoids dividing by 0.
        if (found)
            normal = (start + direction * distance - new Vector3(0, axis, 0)) / MathF.Max(reach, 1e-6f);
        return found;
    }

    /// <summary>The earlier root of a·t² + 2·b·t + c, where a ray enters.</summary>
    private static bool Root(float a, float b, float c, out float t)
    {
        t = 0;
        // Straight towards a sphere of radius 1 from 3 away, a = 1, b = -3 and c = 8 give inner =
        // 1 and t = 2.
        var inner = b * b - a * c;
        // With b at 0 or more the ray isn't approaching. This also rules out a zero direction, and
        // so a division by a = 0.
        if (inner < 0 || b >= 0)
            return false;

        t = (-b - MathF.Sqrt(inner)) / a;
        if (t < -Skin)
            return false;

        t = MathF.Max(0, t);
        return true;
    }

    private static bool HitsBox(Vector3 start, Vector3 direction, Vector3 half, float length, out float distance, out Vector3 normal)
    {
        distance = 0;
        normal = default;
        // The ray is inside the box between the last near face it crosses and the first far one;
        // side remembers the axis of that near face.
        var (enter, leave, side) = (float.NegativeInfinity, float.PositiveInfinity, -1);
        for (var i = 0; i < 3; i++)
        {
            if (MathF.Abs(direction[i]) < 1e-9f)
            {
                // A ray parallel to these two faces never crosses them, so it must already run
                // between them.
                if (MathF.Abs(start[i]) >= half[i])
                    return false;

                continue;
            }

            // From x = -5 towards +x with half 1, near is 4 and far is 6.
            var near = (-MathF.CopySign(half[i], direction[i]) - start[i]) / direction[i];
            var far = (MathF.CopySign(half[i], direction[i]) - start[i]) / direction[i];
            if (near > enter)
                (enter, side) = (near, i);
            leave = MathF.Min(leave, far);
        }

        // No side means a zero direction. An enter below -Skin means that the start is inside or
        // the box lies behind.
        if (side < 0 || enter > leave || enter < -Skin || enter > length)
            return false;

        distance = MathF.Max(0, enter);
        normal[side] = -MathF.CopySign(1, direction[side]);
        return true;
    }

    /// <summary>Sphere tracing: steps by the distance to the box until it is within tolerance.</summary>
    private static bool HitsRoundBox(Vector3 start, Vector3 direction, Vector3 half, float reach, float length,
        ref float distance, out Vector3 normal)
    {
        normal = default;
        // A ray that is still not within tolerance after 64 steps counts as a miss.
        for (var i = 0; i < 64 && distance <= length; i++)
        {
            var point = start + direction * distance;
            var outside = point - Vector3.Clamp(point, -half, half);
            var gap = outside.Length();
            var left = gap - reach;
            if (gap > 0)
                normal = outside / gap;
            // At distance 0, a start deeper than Skin is inside and no hit. The dot product lets a
            // ray leave the surface it starts on.
            if (left < Skin)
                return (distance > 0 || left > -Skin) && Vector3.Dot(normal, direction) < 0;

            // No part of the surface is nearer than this, so the step can't pass it as long as
            // direction has length 1.
            distance += left;
        }

        return false;
    }

    private static Vector3 ToLocal(in Volume volume, Vector3 v)
    {
        var level = volume.ToOwn(new Vector2(v.X, v.Z));
        return new Vector3(level.X, v.Y, level.Y);
    }
}
