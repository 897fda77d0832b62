using SkiaSharp;

namespace Embermoor.Engine;

/// <summary>The cells of <see cref="EffectTextures.Sprites"/>, counted from the upper left.</summary>
public enum EffectSprite { Glow, Spark, Puff, Star, Beam, Leaf, Ring, Slash, Ember, Shadow, Bolt, Shot, WarningRing, WarningBand }

/// <summary>Generates the textures of projectiles, hits, markers and lamps. All white or grey, to be tinted.</summary>
public static class EffectTextures
{
    /// <summary>Cells in a row, and rows, of <see cref="Sprites"/>.</summary>
    public const int SpriteColumns = 4;
    private const int Cell = 128;

    private static readonly SKColor White = SKColors.White, Clear = new(255, 255, 255, 0);

    /// <summary>Stays dark under any tint, so that a warning shows on snow and on fire.</summary>
    private static readonly SKColor Rim = new(28, 10, 30, 230);

    /// <summary>The soft light of a lamp on the ground, black outside.</summary>
    public static Texture Disc()
    {
        var texture = new Texture(128, 128);
        using var canvas = new TextureCanvas(texture);
        SKColor[] greys = [White, new(130, 130, 130), new(38, 38, 38), SKColors.Black];
        using var paint =
            new SKPaint { Shader = SKShader.CreateRadialGradient(new(64, 64), 63, greys, [0, 0.3f, 0.68f, 1], SKShaderTileMode.Clamp) };
        canvas.Canvas.DrawRect(0, 0, 128, 128, paint);
        return texture;
    }

    /// <summary>All particle sprites, one for each <see cref="EffectSprite"/>, in 4 by 4 cells. Long ones point to the right.</summary>
    public static Texture Sprites()
    {
        var texture = new Texture(Cell * SpriteColumns, Cell * SpriteColumns);
        using var target = new TextureCanvas(texture);
        var canvas = target.Canvas;
        foreach (var sprite in Enum.GetValues<EffectSprite>())
        {
            canvas.Save();
            canvas.Translate((int)sprite % SpriteColumns * Cell + Cell / 2, (int)sprite / SpriteColumns * Cell + Cell / 2);
            canvas.ClipRect(new SKRect(-63, -63, 63, 63));
            Draw(canvas, sprite);
            canvas.Restore();
        }

        return texture;
    }

    private static void Draw(SKCanvas canvas, EffectSprite sprite)
    {
        switch (sprite)
        {
            case EffectSprite.Glow:
                Soft(canvas, 62, (0, 255), (0.18f, 150), (0.5f, 42), (1, 0));
                break;
            case EffectSprite.Spark:
                Fill(canvas, "M-60 0Q20 -9 58 0Q20 9 -60 0", Across(-60, 58, Clear, White));
                break;
            case EffectSprite.Puff:
                Puff(canvas);
                break;
            case EffectSprite.Star:
                Soft(canvas, 40, (0, 130), (1, 0));
                Fill(canvas, "M0 -60L5 -5L42 0L5 5L0 60L-5 5L-42 0L-5 -5Z");
                break;
            case EffectSprite.Beam:
                var upward = SKShader.CreateLinearGradient(
                    new(0, 62), new(0, -62), [Clear, White, Clear], [0, 0.16f, 1], SKShaderTileMode.Clamp);
                Fill(
                    canvas, "M-40 -62H40V62H-40Z", SKShader.CreateCompose(upward, Across(-40, 40, Clear, White, Clear), SKBlendMode.DstIn));
                break;
            case EffectSprite.Leaf:
                Fill(canvas, "M-40 0Q0 -30 40 0Q0 30 -40 0");
                break;
            case EffectSprite.Ring:
                Line(canvas, "M-50 0A50 50 0 0 1 50 0A50 50 0 0 1 -50 0Z", 9, White);
                Soft(canvas, 62, (0, 0), (0.6f, 20), (0.85f, 80), (1, 0));
                break;
            case EffectSprite.WarningRing:
                const string circle = "M-52 0A52 52 0 0 1 52 0A52 52 0 0 1 -52 0Z";
                Soft(canvas, 52, (0, 30), (0.6f, 45), (1, 110));
                Line(canvas, circle, 13, Rim);
                Line(canvas, circle, 6.5f, White);
                break;
            case EffectSprite.WarningBand:
                Line(canvas, "M-63 0H63", 120, Rim);
                Line(canvas, "M-63 0H63", 68, White);
                break;
            case EffectSprite.Slash:
                Fill(canvas, "M-56 22Q0 -62 56 22Q0 -30 -56 22", Across(-56, 56, Clear, White, White));
                break;
            case EffectSprite.Ember:
                Soft(canvas, 60, (0, 90), (1, 0));
                Soft(canvas, 22.5f, (0, 255), (0.94f, 255), (1, 0));
                break;
            case EffectSprite.Shadow:
                Soft(canvas, 62, (0, 210), (0.45f, 150), (1, 0));
                break;
            case EffectSprite.Bolt:
                const string bolt = "M-62 0L-34 -12L-20 10L6 -14L20 8L44 -9L62 0";
                Line(canvas, bolt, 14, White.WithAlpha(80));
                Line(canvas, bolt, 5, White);
                break;
            case EffectSprite.Shot:
                Fill(canvas, "M-60 0Q10 -30 40 -20Q58 -12 58 0Q58 12 40 20Q10 30 -60 0", Across(-60, 30, Clear, White));
                break;
        }
    }

    /// <summary>The reach of a weapon, to lie flat on the ground: a fine line with ticks, like a compass rose.</summary>
    public static Texture RangeRing()
    {
        var texture = new Texture(1024, 1024);
        using var target = new TextureCanvas(texture);
        var canvas = target.Canvas;
        canvas.Translate(512, 512);
        Soft(canvas, 500, (0, 0), (0.72f, 0), (1, 46));
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 5, Color = White.WithAlpha(230) };
        canvas.DrawCircle(0, 0, 498, line);
        line.StrokeWidth = 2.5f;
        line.Color = White.WithAlpha(110);
        canvas.DrawCircle(0, 0, 480, line);
        for (var i = 0; i < 48; i++)
        {
            Fill(canvas, i % 6 == 0 ? "M0 -508L9 -488L0 -462L-9 -488Z" : "M-1.5 -494H1.5V-483H-1.5Z");
            canvas.RotateDegrees(7.5f);
        }

        return texture;
    }

    /// <summary>The mark under the target: four curved brackets.</summary>
    public static Texture TargetMark()
    {
        var texture = new Texture(256, 256);
        using var target = new TextureCanvas(texture);
        var canvas = target.Canvas;
        canvas.Translate(128, 128);
        canvas.Scale(0.92f);
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
        foreach (var (width, colour) in new[] { (22, new SKColor(20, 10, 20, 150)), (13, White) })
        {
            (line.StrokeWidth, line.Color) = (width, colour);
            for (var i = 0; i < 4; i++)
                canvas.DrawArc(new SKRect(-100, -100, 100, 100), i * 90 + 18, 54, false, line);
        }

        const string tooth = "M0 -74L14 -104L0 -122L-14 -104Z";
        for (var i = 0; i < 4; i++)
        {
            Line(canvas, tooth, 22, new SKColor(20, 10, 20, 150));
            Fill(canvas, tooth);
            canvas.RotateDegrees(90);
        }

        return texture;
    }

    private static void Puff(SKCanvas canvas)
    {
        (float X, float Y, float R)[] balls = [(-18, 10, 30), (16, 14, 28), (0, -14, 34), (26, -12, 20), (-28, -14, 20)];
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(120, 126, 150) };
        foreach (var (x, y, r) in balls)
            canvas.DrawCircle(x, y + 2, r + 4, paint);
        paint.Color = new SKColor(196, 200, 214);
        foreach (var (x, y, r) in balls)
            canvas.DrawCircle(x, y, r, paint);
        paint.Color = White;
        foreach (var (x, y, r) in balls)
            canvas.DrawCircle(x - 4, y - 5, r * 0.74f, paint);
    }

    private static void Soft(SKCanvas canvas, float radius, params (float At, byte Alpha)[] stops)
    {
        var colours = Array.ConvertAll(stops, s => White.WithAlpha(s.Alpha));
        var places = Array.ConvertAll(stops, s => s.At);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(default, radius, colours, places, SKShaderTileMode.Clamp)
        };
        canvas.DrawCircle(0, 0, radius, paint);
    }

    private static SKShader Across(float left, float right, params SKColor[] colours) =>
        SKShader.CreateLinearGradient(new(left, 0), new(right, 0), colours, null, SKShaderTileMode.Clamp);

    private static void Fill(SKCanvas canvas, string outline, SKShader? shader = null)
    {
        using var path = SKPath.ParseSvgPathData(outline);
        using var paint = new SKPaint { IsAntialias = true, Color = White, Shader = shader };
        canvas.DrawPath(path, paint);
    }

    private static void Line(SKCanvas canvas, string outline, float width, SKColor colour)
    {
        using var path = SKPath.ParseSvgPathData(outline);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Color = colour };
        canvas.DrawPath(path, paint);
    }
}
