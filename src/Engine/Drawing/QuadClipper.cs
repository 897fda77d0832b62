using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Clips axis-aligned quads to a mask, for world canvases: the scissor test only works in screen space.</summary>
internal static class QuadClipper
{
    /// <summary>False when nothing is left.</summary>
    /// <param name="quad">Upper left, lower left, lower right, upper right.</param>
    public static bool Within(Span<QuadBatch.Corner> quad, in ScreenBatch.Clip clip)
    {
        var (upperLeft, lowerLeft, lowerRight, upperRight) = (quad[0], quad[1], quad[2], quad[3]);
        Vector3 low = lowerLeft.Position, high = upperRight.Position;
        float left = MathF.Max(low.X, clip.Left),
            right = MathF.Min(high.X, clip.Right), bottom = MathF.Max(low.Y, clip.Bottom), top = MathF.Min(high.Y, clip.Top);
        if (left >= right || bottom >= top)
            return false;

        var (x0, x1, y0, y1) = ((left - low.X) / (high.X - low.X),
            (right - low.X) / (high.X - low.X), (bottom - low.Y) / (high.Y - low.Y), (top - low.Y) / (high.Y - low.Y));
        (quad[0], quad[1], quad[2], quad[3]) = (At(x0, y1), At(x0, y0), At(x1, y0), At(x1, y1));
        return true;

        QuadBatch.Corner At(float x, float y) => Lerp(Lerp(lowerLeft, lowerRight, x), Lerp(upperLeft, upperRight, x), y);
    }

    private static QuadBatch.Corner Lerp(in QuadBatch.Corner a, in QuadBatch.Corner b, float t) => new()
    {
        Position = Vector3.Lerp(a.Position, b.Position, t),
        Texture = Vector2.Lerp(a.Texture, b.Texture, t),
        Colour = Vector4.Lerp(a.Colour, b.Colour, t),
    };
}
