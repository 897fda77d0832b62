using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A strip through points with a width at each, facing the camera or flat on the ground.</summary>
internal static class QuadStrip
{
    /// <summary>The cosine of 45 degrees.</summary>
    private const float SharpBend = 0.707f;

    public readonly record struct Point(Vector3 Position, float Width, Colour Colour, float Along);

    /// <param name="points">At least two; <c>Along</c> is the texture coordinate, which repeats.</param>
    public static void Add(QuadBatch quads, in TextureRegion region, ReadOnlySpan<Point> points, in ViewPoint view, bool flat, float light)
    {
        var side = Vector3.Zero;
        for (var i = 1; i < points.Length; i++)
        {
            var (from, to) = (points[i - 1], points[i]);
            var direction = Rotations.SafeNormalize(to.Position - from.Position);
            if (direction == Vector3.Zero)
                continue;

            var next = i + 1 < points.Length ? Rotations.SafeNormalize(points[i + 1].Position - to.Position) : direction;
            var here = side == Vector3.Zero ? Side(direction, view, flat) : side;
            // The corner is shared, so that the strip has no gaps where it bends.
            side = Side(next == Vector3.Zero ? direction : Rotations.SafeNormalize(direction + next), view, flat);
            // A sharp one would pinch a line on the ground, so there each stretch ends square.
            var endsSquare = flat && Vector3.Dot(direction, next) < SharpBend;
            if (endsSquare || Vector3.Dot(side, here) < 0)
                side = Side(direction, view, flat);
            var along = region.U1 - region.U0;
            // A texture in an atlas can't repeat beyond its cell.
            var u = from.Along - MathF.Floor(from.Along + 1e-4f);
            var colour = Colour.Lerp(from.Colour, to.Colour, 0.5f);
            quads.Add(region.Texture, from.Position + here * (from.Width / 2), from.Position - here * (from.Width / 2),
                to.Position - side * (to.Width / 2), to.Position + side * (to.Width / 2),
                region.U0 + along * u, region.V0, region.U0 + along * Math.Min(1, u + to.Along - from.Along), region.V1, colour, light);
            if (endsSquare)
                side = Vector3.Zero;
        }
    }

    private static Vector3 Side(Vector3 direction, in ViewPoint view, bool flat) =>
        Rotations.SafeNormalize(Vector3.Cross(flat ? Vector3.UnitY : -view.Forward, direction));
}
