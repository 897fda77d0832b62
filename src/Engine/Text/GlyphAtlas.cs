using SkiaSharp;

namespace Embermoor.Engine;

/// <summary>
/// A rasterised glyph: its atlas region and its offset from the pen in pixels, y up. A width of 0 means that it is blank.
/// </summary>
internal readonly record struct GlyphSprite(
    Texture Page, float U0, float V0, float U1, float V1, short Left, short Bottom, short Width, short Height);

/// <summary>Glyphs painted into the shared atlases, once for each size in whole pixels. White, to be coloured when drawn.</summary>
internal static class GlyphAtlas
{
    /// <summary>Small glyphs are rasterised at four subpixel offsets, or their spacing would look uneven.</summary>
    private const int LargestShifted = 48;

    private static readonly Dictionary<ulong, GlyphSprite> Painted = [];
    private static int _generation;

    /// <summary>The whole pixel to paint at, and the quarter step beyond it.</summary>
    public static (int Pixel, byte Shift) SnapToSubpixel(float x, int size)
    {
        if (size > LargestShifted)
            return ((int)MathF.Round(x), 0);

        var quarters = (int)MathF.Round(x * 4);
        return (quarters >> 2, (byte)(quarters & 3));
    }

    /// <summary>The letter itself, or with a look what lies under it.</summary>
    public static GlyphSprite Get(in FontGlyph glyph, int size, byte shift, TextLook? under)
    {
        if (_generation != Rendering.Generation)
        {
            Painted.Clear();
            _generation = Rendering.Generation;
        }

        var key = glyph.Id | (ulong)size << 16 | (ulong)shift << 32 | (ulong)(under?.Number ?? 0) << 40 | (ulong)glyph.Face << 48;
        if (!Painted.TryGetValue(key, out var picture))
            Painted.Add(key, picture = Paint(glyph, size, shift / 4f, under));
        return picture;
    }

    private static GlyphSprite Paint(in FontGlyph glyph, int size, float shift, TextLook? under)
    {
        using var font = new SKFont(FontGlyph.FaceOf(glyph.Face), size)
        { Edging = SKFontEdging.Antialias, Subpixel = true, BaselineSnap = false };
        font.GetGlyphWidths([glyph.Id], out var bounds);
        if (bounds[0].IsEmpty)
            return default;

        var line = (under?.Outline ?? 0) * size;
        var drop = (under?.Drop ?? 0) * size;
        var rim = line + (under?.Blur ?? 0) * size * 2.5f + 1;
        var left = (int)MathF.Floor(bounds[0].Left + shift - rim);
        var top = (int)MathF.Floor(bounds[0].Top - rim);
        var right = (int)MathF.Ceiling(bounds[0].Right + shift + rim);
        var bottom = (int)MathF.Ceiling(bounds[0].Bottom + rim + drop);
        var region = Rendering.Atlas.Allocate(right - left, bottom - top);

        using (var target = region.Open())
        using (var builder = new SKTextBlobBuilder())
        {
            builder.AddHorizontalRun([glyph.Id], font, [0f], 0);
            using var blob = builder.Build();
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
            if (line > 0)
                (paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (SKPaintStyle.StrokeAndFill, line * 2, SKStrokeJoin.Round);
            if (under is { Blur: > 0 })
                paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, under.Blur * size);
            target.Canvas.Translate(shift - left, -top);
            target.Canvas.DrawText(blob, 0, drop, paint);
            if (line > 0 && drop > 0)
                target.Canvas.DrawText(blob, 0, 0, paint);
        }

        float w = region.Page.Width, h = region.Page.Height;
        return new GlyphSprite(
            region.Page, region.Left / w, region.Top / h, (region.Left + region.Width) / w, (region.Top + region.Height) / h,
            (short)left, (short)-bottom, (short)region.Width, (short)region.Height);
    }
}
