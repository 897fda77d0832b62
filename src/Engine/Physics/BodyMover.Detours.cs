using System.Numerics;

namespace Embermoor.Engine;

// Posts, stones and the ends of walls, which would hold up a body that runs straight into them or into the corner beside them.
internal sealed partial class BodyMover
{
    // Whoever gets less of his way than this is held up.
    private const float HeldUp = 0.25f, Brush = 0.2f, Graze = 0.01f;

    private const float Stride = 0.1f, LongestDetour = 2.6f, LongestWay = 5;

    /// <summary>How far it looks ahead for a corner that it would slide into, and how much further a detour has to bring it.</summary>
    private const float Ahead = 1.6f, Gain = 0.3f;

    /// <summary>Leads a body past a small thing instead, on the shorter side that gets it further.</summary>
    private void GoRound(Body body, Vector2 before, Vector2 step, ref Vector2 position)
    {
        var length = step.Length();
        if (length < ContactEpsilon)
            return;

        var way = step / length;
        for (var c = 0; c < body.Colliders.Count; c++)
        {
            var own = body.Colliders[c];
            var walker = world.Volumes[own.Slot];
            walker.Centre += before;
            var reach = new Vector2(LongestWay + Radius(walker) * 2);
            var near = world.Grid.Find(
                walker.Centre - reach, walker.Centre + reach, world.Layers.Blocking[own.Layer] & world.WallLayers);
            if (Deepest(walker, walker.Centre + step, Radius(walker), near, out _, out var normal) <= ContactEpsilon
                || Vector2.Dot(normal, way) > -Brush)
            {
                body.DetourSide = 0;
                continue;
            }

            if (body.DetourSide == 0 && !IsCaughtAhead(walker, walker.Centre, way, near))
                continue;

            // It keeps to the side that it has begun with, or it would turn back on the way.
            var heading = Vector2.Zero;
            if (body.DetourSide == 0 || LengthRound(walker, way, body.DetourSide, near, out heading) > LongestWay)
            {
                var left = LengthRound(walker, way, 1, near, out var toLeft);
                var right = LengthRound(walker, way, -1, near, out var toRight);
                (body.DetourSide, heading) = left < right ? (1, toLeft) : (-1, toRight);
                if (MathF.Min(left, right) > LongestWay)
                {
                    body.DetourSide = 0;
                    return;
                }
            }

            var next = before + heading * length;
            if (Depenetrate(body, ref next, before))
                position = next;
            return;
        }
    }

    /// <summary>Whether it would soon stand still if it only slid along whatever it meets.</summary>
    private bool IsCaughtAhead(in Volume walker, Vector2 place, Vector2 way, ReadOnlySpan<int> near)
    {
        for (var gone = 0f; gone < Ahead; gone += Stride)
        {
            var next = place + way * Stride;
            for (var push = 0; push < MaxPushes; push++)
            {
                if (Deepest(walker, next, Radius(walker), near, out _, out var normal) is var depth && depth == 0)
                    break;

                next += normal * depth;
            }

            if (Vector2.Dot(next - place, way) < Stride * HeldUp || !IsFree(walker, next, near))
                return true;

            place = next;
        }

        return false;
    }

    /// <summary>
    /// How far it has to go until it is further on its way, if it always turns to the same side as far as it must. More than the longest
    /// way if that leads nowhere.
    /// </summary>
    private float LengthRound(in Volume walker, Vector2 way, int side, ReadOnlySpan<int> near, out Vector2 first)
    {
        const int turns = 36;
        var (place, turn) = (walker.Centre, 0);
        first = default;
        for (var gone = 0f; gone <= LongestWay; gone += Stride)
        {
            var heading = way;
            if (IsFree(walker, place + heading * Stride, near))
            {
                turn = 0;
            }
            else
            {
                // Little changes from one stride to the next.
                for (turn = Math.Max(0, turn - 4); !IsFree(walker, place + heading * Stride, near);)
                {
                    if (++turn > turns)
                        return float.MaxValue;

                    var (sin, cos) = MathF.SinCos(turn * side * MathF.PI / turns);
                    heading = new Vector2(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos);
                }
            }

            if (first == default)
                first = heading;
            place += heading * Stride;
            var moved = place - walker.Centre;
            if (Vector2.Dot(moved, way) > Gain && !IsCaughtAhead(walker, place, way, near))
                return gone;

            if (MathF.Abs(way.X * moved.Y - way.Y * moved.X) > LongestDetour)
                return float.MaxValue;
        }

        return float.MaxValue;
    }

    private bool IsFree(in Volume walker, Vector2 place, ReadOnlySpan<int> near) =>
        Deepest(walker, place, Radius(walker), near, out _, out _) <= Graze;
}
