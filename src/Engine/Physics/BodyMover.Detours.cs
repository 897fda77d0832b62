using System.Numerics;

namespace Embermoor.Engine;

// Posts, stones and the ends of walls, which would hold up a body that runs straight into them.
internal sealed partial class BodyMover
{
    // Whoever gets less of his way than this is held up, and a wall that turns him back so straight is in his way alone.
    private const float HeldUp = 0.25f, HeadOn = 0.85f, Brush = 0.2f;

    private const float LongestDetour = 1.2f, LongestRoundDetour = 2.6f, LongestLook = 3, Graze = 0.01f;

    /// <summary>Leads a body past a small thing instead, on the nearer side that has room for it.</summary>
    private void GoRound(Body body, Vector2 before, Vector2 step, ref Vector2 position)
    {
        var length = step.Length();
        if (length < ContactEpsilon)
            return;

        var (way, isHeldUp) = (step / length, Vector2.Dot(position - before, step) <= length * length * HeldUp);
        for (var c = 0; c < body.Colliders.Count; c++)
        {
            var own = body.Colliders[c];
            var walker = world.Volumes[own.Slot];
            walker.Centre += before;
            var reach = new Vector2(LongestLook + Radius(walker) * 2);
            var near = world.Grid.Find(
                walker.Centre - reach, walker.Centre + reach, world.Layers.Blocking[own.Layer] & world.WallLayers);
            if (Deepest(walker, walker.Centre + step, Radius(walker), near, out var wall, out var normal) <= ContactEpsilon)
                continue;

            var isHeadOn = isHeldUp && Vector2.Dot(normal, way) <= -HeadOn;
            var isRound = !world.Volumes[wall!.Slot].IsBox && Vector2.Dot(normal, way) <= -Brush;
            if ((!isHeadOn && !isRound) || !FindSide(walker, way, wall.Slot, near, out var side))
                return;

            // He slides past a round thing by himself, unless he would get caught between it and a wall.
            var along = new Vector2(-normal.Y, normal.X);
            if (!isHeadOn && Vector2.Dot(along, side) * Vector2.Dot(along, way) >= 0)
                return;

            var next = before + along * MathF.CopySign(length, Vector2.Dot(along, side));
            if (Depenetrate(body, ref next, before))
                position = next;
            return;
        }
    }

    private bool FindSide(in Volume walker, Vector2 way, int wall, ReadOnlySpan<int> near, out Vector2 side)
    {
        ref readonly var thing = ref world.Volumes[wall];
        side = new Vector2(-way.Y, way.X);
        var offset = Vector2.Dot(walker.Centre - thing.Centre, side);
        if (offset < 0)
            (side, offset) = (-side, -offset);
        var (reach, longest) = (thing.ReachAlong(side) + Radius(walker), thing.IsBox ? LongestDetour : LongestRoundDetour);
        if (reach - offset <= longest && IsOpen(walker, way, side * reach, wall, near))
            return true;

        side = -side;
        return reach + offset <= longest && IsOpen(walker, way, side * reach, wall, near);
    }

    /// <summary>
    /// Whether nothing else stands beside the thing, up to its far end. It doesn't matter where the walker is by now, or he would change
    /// his mind on the way.
    /// </summary>
    private bool IsOpen(in Volume walker, Vector2 way, Vector2 beside, int wall, ReadOnlySpan<int> near)
    {
        ref readonly var thing = ref world.Volumes[wall];
        var radius = Radius(walker);
        var depth = thing.ReachAlong(way) + radius;
        var front = thing.Centre - way * depth;
        if (!IsFree(walker, front + beside / 2, radius, wall, near))
            return false;

        for (var ahead = 0f; ahead < MathF.Min(2 * depth, LongestLook); ahead += radius)
        {
            if (!IsFree(walker, front + beside + way * ahead, radius, wall, near))
                return false;
        }

        return true;
    }

    private bool IsFree(in Volume walker, Vector2 place, float radius, int wall, ReadOnlySpan<int> near)
    {
        foreach (var slot in near)
        {
            ref readonly var other = ref world.Volumes[slot];
            if (slot != wall && !other.IsBody && Level(walker, other) && other.Depth(place, radius, out _) > Graze)
                return false;
        }

        return true;
    }
}
