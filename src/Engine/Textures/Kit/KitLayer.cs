using SkiaSharp;

namespace Embermoor.Engine;

internal enum KitShape { Plate, Round, Oval, Diamond, Glass, Tab, Ribbon, Box, Rays }

/// <summary>
/// The direction of a gradient: top to bottom, left to right, centre to rim, or as if lit from slightly above the centre.
/// </summary>
internal enum GradientDirection { Down, Across, Outward, Lit }

/// <summary>A layer's inset from one side of its piece: in units, or as a fraction of the piece's size.</summary>
internal readonly record struct KitInset(float Units, float Share)
{
    public float Of(float size) => Units + Share * size;
}

/// <summary>One fill or stroke in a piece of the kit.</summary>
internal sealed class KitLayer
{
    public bool IsLine { get; init; }
    public float LineWidth { get; init; }
    public KitShape Shape { get; init; }
    public float Notch { get; init; }

    /// <summary>Left, top, right, bottom; positive goes inward.</summary>
    public KitInset[] Inset { get; init; } = new KitInset[4];
    public float Drop { get; init; }
    public float Blur { get; init; }
    public string Colours { get; init; } = "";

    public GradientDirection Direction { get; init; }

    /// <summary>Nothing is painted outside of the piece's own shape.</summary>
    public bool Inside { get; init; }

    /// <summary>Fixed places within the piece at which the shape is repeated with this size; none: once, over the whole piece.</summary>
    public (KitInset X, KitInset Y)[] Positions { get; init; } = [];
    public float Size { get; init; }
    public string? OnlyIn { get; init; }
    public string? NotIn { get; init; }

    public bool IsIn(string state) => (OnlyIn == null || OnlyIn == state) && NotIn != state;

    /// <summary>How far it reaches beyond the piece on each side.</summary>
    public Edges Reach
    {
        get
        {
            var rim = LineWidth / 2 + Blur * 2.5f;
            if (Inside)
                return default;

            if (Positions.Length == 0)
                return new Edges(rim - Inset[0].Units, rim - Inset[3].Units + Drop, rim - Inset[2].Units, rim - Inset[1].Units - Drop);

            var outer = 0f;
            foreach (var (x, y) in Positions)
                outer = MathF.Max(outer, Size / 2 + rim - MathF.Min(x.Share == 0 ? x.Units : Size, y.Share == 0 ? y.Units : Size));
            return new Edges(outer);
        }
    }

    public void Paint(SKCanvas canvas, float width, float height, KitColours colours, SKPath whole)
    {
        canvas.Save();
        if (Inside)
            canvas.ClipPath(whole, antialias: true);
        canvas.Translate(0, Drop);
        if (Positions.Length == 0)
        {
            Paint(canvas, new SKRect(
                Inset[0].Of(width), Inset[1].Of(height), width - Inset[2].Of(width), height - Inset[3].Of(height)), colours);
        }

        foreach (var (x, y) in Positions)
            Paint(canvas, SKRect.Create(x.Of(width) - Size / 2, y.Of(height) - Size / 2, Size, Size), colours);
        canvas.Restore();
    }

    private void Paint(SKCanvas canvas, SKRect area, KitColours colours)
    {
        if (area.Width <= 0 || area.Height <= 0)
            return;

        using var path = KitPaths.Of(Shape, area, Notch);
        using var paint = new SKPaint { IsAntialias = true };
        var list = colours.ReadAll(Colours);
        if (list.Length == 1)
            paint.Color = list[0];
        else
            paint.Shader = Gradient(area, list);
        if (IsLine)
            (paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (SKPaintStyle.Stroke, LineWidth, SKStrokeJoin.Round);
        if (Blur > 0)
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Blur);
        canvas.DrawPath(path, paint);
    }

    private SKShader Gradient(SKRect area, SKColor[] list) => Direction switch
    {
        GradientDirection.Across =>
            SKShader.CreateLinearGradient(new(area.Left, area.Top), new(area.Right, area.Top), list, null, SKShaderTileMode.Clamp),
        GradientDirection.Outward =>
            SKShader.CreateRadialGradient(new(area.MidX, area.MidY), area.Width / 2, list, null, SKShaderTileMode.Clamp),
        GradientDirection.Lit => SKShader.CreateRadialGradient(
            new(area.MidX, area.MidY - area.Height * 0.1f), area.Width * 0.72f, list, null, SKShaderTileMode.Clamp),
        _ => SKShader.CreateLinearGradient(new(area.Left, area.Top), new(area.Left, area.Bottom), list, null, SKShaderTileMode.Clamp),
    };
}
