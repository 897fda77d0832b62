using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A band through points, as wide as it is told at each, turned to the viewer or flat on the ground.</summary>
internal static class QuadStrip
{
    public readonly record struct Point(Vector3 Position, float Width, Colour Colour, float Along);

    /// <param name="points">At least two; <c>Along</c> is the place in the picture, which repeats.</param>
    public static void Add(QuadBatch quads, in TextureRegion picture, ReadOnlySpan<Point> points, in ViewPoint view, bool flat, float light)
    {
        var side = Vector3.Zero;
        for (var i = 1; i < points.Length; i++)
        {
            var (from, to) = (points[i - 1], points[i]);
            var way = Rotations.SafeNormalize(to.Position - from.Position);
            if (way == Vector3.Zero)
                continue;
            var next = i + 1 < points.Length ? Rotations.SafeNormalize(points[i + 1].Position - to.Position) : way;
            var here = side == Vector3.Zero ? Side(way, view, flat) : side;
            // The corner is shared, so that the band has no gaps where it bends.
            side = Side(next == Vector3.Zero ? way : Rotations.SafeNormalize(way + next), view, flat);
            if (Vector3.Dot(side, here) < 0)
                side = Side(way, view, flat);
            var along = picture.U1 - picture.U0;
            // A picture that lies in an atlas can't run on beyond its cell.
            var u = from.Along - MathF.Floor(from.Along + 1e-4f);
            var colour = Colour.Lerp(from.Colour, to.Colour, 0.5f);
            quads.Add(picture.Texture, from.Position + here * (from.Width / 2), from.Position - here * (from.Width / 2),
                to.Position - side * (to.Width / 2), to.Position + side * (to.Width / 2),
                picture.U0 + along * u, picture.V0, picture.U0 + along * Math.Min(1, u + to.Along - from.Along), picture.V1, colour, light);
        }
    }

    private static Vector3 Side(Vector3 way, in ViewPoint view, bool flat) =>
        Rotations.SafeNormalize(Vector3.Cross(flat ? Vector3.UnitY : -view.Forward, way));
}
