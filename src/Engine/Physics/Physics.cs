using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// Queries against the solid colliders; zones are never reported. Results are up to date even while game time is paused. Without a mask,
/// all layers are tested except the one that casts ignore.
/// </summary>
public static class Physics
{
    // Long rays search the grid in segments, nearest first.
    private const float SegmentLength = 8;
    private const int MaxSegments = 256;

    /// <summary>The nearest hit. A collider that contains the origin is not hit.</summary>
    /// <param name="length">May be infinite.</param>
    public static bool Ray(Vector3 from, Vector3 direction, float length, out RayHit hit, LayerMask? mask = null) =>
        SphereCast(from, 0, direction, length, out hit, mask);

    /// <summary>The nearest hit of a swept sphere. Colliders that it overlaps at the start are not hit.</summary>
    public static bool SphereCast(Vector3 from, float radius, Vector3 direction, float length, out RayHit hit, LayerMask? mask = null)
    {
        Span<RayHit> nearest = [default];
        var count = Cast(from, radius, direction, length, nearest, mask);
        hit = nearest[0];
        return count > 0;
    }

    /// <summary>Fills the buffer, nearest first, and returns how many there are in it.</summary>
    public static int RayAll(Vector3 from, Vector3 direction, float length, Span<RayHit> hits, LayerMask? mask = null) =>
        SphereCastAll(from, 0, direction, length, hits, mask);

    /// <summary>Like <see cref="RayAll"/>, with a swept sphere. Colliders that it overlaps at the start are not hit.</summary>
    public static int SphereCastAll(
        Vector3 from, float radius, Vector3 direction, float length, Span<RayHit> hits, LayerMask? mask = null) =>
        Cast(from, radius, direction, length, hits, mask);

    /// <summary>
    /// Fills the buffer with the colliders that a sphere overlaps, in the order they were enabled, and returns their number.
    /// </summary>
    public static int Overlap(Vector3 centre, float radius, Span<Collider> found, LayerMask? mask = null)
    {
        var world = Runtime.Current.Physics;
        world.SyncColliders();
        var ball = Volume.Ball(centre, radius);
        var reach = new Vector2(radius);
        var near = world.Grid.Find(ball.Centre - reach, ball.Centre + reach, (mask ?? LayerMask.Default).Bits);
        var volumes = world.Volumes;
        var count = 0;
        foreach (var slot in near)
        {
            ref readonly var volume = ref volumes[slot];
            if (!ball.Overlaps(volume))
                continue;

            var at = count++;
            for (; at > 0 && volumes[near[at - 1]].Order > volume.Order; at--)
                near[at] = near[at - 1];
            near[at] = slot;
        }

        count = Math.Min(count, found.Length);
        for (var i = 0; i < count; i++)
            found[i] = world.Colliders[near[i]]!;
        return count;
    }

    /// <summary>Whether a ball overlaps anything at all.</summary>
    public static bool Overlaps(Vector3 centre, float radius, LayerMask mask)
    {
        var world = Runtime.Current.Physics;
        world.SyncColliders();
        var ball = Volume.Ball(centre, radius);
        var reach = new Vector2(radius);
        foreach (var slot in world.Grid.Find(ball.Centre - reach, ball.Centre + reach, mask.Bits))
        {
            if (ball.Overlaps(world.Volumes[slot]))
                return true;
        }

        return false;
    }

    private static int Cast(Vector3 from, float radius, Vector3 direction, float length, Span<RayHit> hits, LayerMask? mask)
    {
        direction = Rotations.SafeNormalize(direction);
        if (direction == Vector3.Zero || hits.IsEmpty)
            return 0;

        var world = Runtime.Current.Physics;
        world.SyncColliders();
        var layers = (mask ?? LayerMask.Default).Bits;
        var start = new Vector2(from.X, from.Z);
        var flatDirection = new Vector2(direction.X, direction.Z);
        var level = flatDirection.Length();
        var (at, end) = level < 1e-6f ? (0, length) : WithinGrid(world.Grid, start, flatDirection, radius, length);
        var stride = level < 1e-6f ? float.PositiveInfinity : MathF.Max(SegmentLength / level, (end - at) / MaxSegments);
        var count = 0;
        while (at <= end)
        {
            var next = MathF.Min(at + stride, end);
            var (a, b) = (start + flatDirection * at, level < 1e-6f ? start : start + flatDirection * next);
            var near = world.Grid.Find(Vector2.Min(a, b) - new Vector2(radius), Vector2.Max(a, b) + new Vector2(radius), layers);
            foreach (var slot in near)
                AddHit(world, slot, from, direction, radius, length, hits, ref count);
            if (next >= end || count == hits.Length && hits[count - 1].Distance <= next)
                break;

            at = next;
        }

        return count;
    }

    private static void AddHit(
        PhysicsWorld world, int slot, Vector3 from, Vector3 direction, float radius, float length, Span<RayHit> hits, ref int count)
    {
        if (count == hits.Length)
            length = hits[count - 1].Distance;
        if (!VolumeCast.Hits(world.Volumes[slot], from, direction, radius, length, out var distance, out var normal))
            return;

        var collider = world.Colliders[slot]!;
        // Long colliders are found again in the next segment.
        for (var i = 0; i < count; i++)
        {
            if (hits[i].Collider == collider)
                return;
        }

        var at = count;
        while (at > 0 && hits[at - 1].Distance > distance)
            at--;
        if (at == hits.Length)
            return;

        // When the buffer is full, the farthest hit is dropped.
        if (count < hits.Length)
            count++;
        for (var i = count - 1; i > at; i--)
            hits[i] = hits[i - 1];
        hits[at] = new RayHit(collider, from + direction * distance - normal * radius, normal, distance);
    }

    /// <summary>The part of a ray that can hit anything, which also bounds an infinite one.</summary>
    private static (float From, float To) WithinGrid(VolumeGrid grid, Vector2 start, Vector2 flatDirection, float radius, float length)
    {
        var (from, to) = (0f, length);
        for (var i = 0; i < 2; i++)
        {
            var (low, high) = (grid.Min[i] - radius - 1 - start[i], grid.Max[i] + radius + 1 - start[i]);
            if (MathF.Abs(flatDirection[i]) < 1e-6f)
                continue;

            var (a, b) = (low / flatDirection[i], high / flatDirection[i]);
            from = MathF.Max(from, MathF.Min(a, b));
            to = MathF.Min(to, MathF.Max(a, b));
        }

        return (from, to);
    }
}
