using System.Numerics;

namespace Embermoor.Engine;

/// <summary>An axis-aligned rectangle, in pixels from the lower left corner.</summary>
internal readonly record struct PixelRect(int Left, int Bottom, int Width, int Height)
{
    private const float Narrowest = 4 / 3f, Widest = 21 / 9f;

    public static PixelRect Whole(int width, int height) => new(0, 0, width, height);

    /// <summary>The largest part of a window with a supported aspect ratio; the rest stays black.</summary>
    public static PixelRect Fitting(int width, int height)
    {
        var shape = Math.Clamp(width / (float)height, Narrowest, Widest);
        int w = Math.Min(width, (int)MathF.Round(height * shape)), h = Math.Min(height, (int)MathF.Round(width / shape));
        return new PixelRect((width - w) / 2, (height - h) / 2, w, h);
    }

    /// <param name="fractions">Left, bottom, width and height.</param>
    public PixelRect Part(Vector4 fractions)
    {
        int left = (int)MathF.Round(fractions.X * Width), bottom = (int)MathF.Round(fractions.Y * Height);
        return new PixelRect(Left + left, Bottom + bottom,
            (int)MathF.Round((fractions.X + fractions.Z) * Width) - left, (int)MathF.Round((fractions.Y + fractions.W) * Height) - bottom);
    }

    /// <summary>The scissor rectangle for a clip in screen units, within the area that shows the whole screen.</summary>
    public PixelRect Within(in ScreenBatch.Clip clip)
    {
        var scale = Height / Screen.Height;
        int left = Left + (int)MathF.Round(Math.Clamp(clip.Left * scale, 0, Width)),
            right = Left + (int)MathF.Round(Math.Clamp(clip.Right * scale, 0, Width));
        int bottom = Bottom + (int)MathF.Round(Math.Clamp(clip.Bottom * scale, 0, Height)),
            top = Bottom + (int)MathF.Round(Math.Clamp(clip.Top * scale, 0, Height));
        return new PixelRect(left, bottom, right - left, top - bottom);
    }
}
