using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The line where a ground turns from open to shut.</summary>
internal static class GroundEdge
{
    /// <summary>No stretch of it is longer than the diagonal of such a square.</summary>
    public const float Step = 2;

    /// <param name="openAt">Above 0 where a place is open.</param>
    public static List<(Vector2 From, Vector2 To)> Trace(Ground ground, Func<Vector2, float> openAt)
    {
        var count = (int)(ground.Width / Step);
        var origin = ground.Transform.Position;
        var start = new Vector2(origin.X, origin.Z) + ground.Middle - new Vector2(count * Step / 2);
        var open = new float[count + 1, count + 1];
        for (var x = 0; x <= count; x++)
        {
            for (var z = 0; z <= count; z++)
                open[x, z] = openAt(start + new Vector2(x, z) * Step);
        }

        var stretches = new List<(Vector2, Vector2)>();
        Span<Vector2> ends = stackalloc Vector2[4];
        for (var x = 0; x < count; x++)
        {
            for (var z = 0; z < count; z++)
            {
                var found = 0;
                Cross(ends, ref found, (x, z), (x + 1, z));
                Cross(ends, ref found, (x + 1, z), (x + 1, z + 1));
                Cross(ends, ref found, (x + 1, z + 1), (x, z + 1));
                Cross(ends, ref found, (x, z + 1), (x, z));
                for (var i = 0; i + 1 < found; i += 2)
                    stretches.Add((ends[i], ends[i + 1]));
            }
        }

        return stretches;

        void Cross(Span<Vector2> ends, ref int found, (int X, int Z) from, (int X, int Z) to)
        {
            float a = open[from.X, from.Z], b = open[to.X, to.Z];
            if (a > 0 != b > 0)
                ends[found++] = start + Vector2.Lerp(new(from.X, from.Z), new(to.X, to.Z), a / (a - b)) * Step;
        }
    }

    /// <summary>From the middle of a stretch into the shut ground.</summary>
    public static Vector2 Outward(Func<Vector2, float> openAt, Vector2 from, Vector2 to)
    {
        var (centre, edge) = ((from + to) / 2, to - from);
        var outward = Vector2.Normalize(new Vector2(edge.Y, -edge.X));
        return openAt(centre + outward) > openAt(centre - outward) ? -outward : outward;
    }
}
