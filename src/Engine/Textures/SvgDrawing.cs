using SkiaSharp;
using Svg.Skia;

namespace Embermoor.Engine;

/// <summary>What an SVG file draws. It is parsed in the background, or at the latest when it is first needed.</summary>
internal sealed class SvgDrawing
{
    private readonly Lazy<(SKPicture? Picture, Edges Overhang)> _parsed;
    private readonly string _name;

    public SvgDrawing(string name, byte[] file)
    {
        _name = name;
        _parsed = new(() => Parse(file) is { } picture ? (picture, MeasureOverhang(picture)) : default);
        Task.Run(() => _parsed.Value);
    }

    public float Width => _parsed.Value.Picture?.CullRect.Width ?? 1;
    public float Height => _parsed.Value.Picture?.CullRect.Height ?? 1;

    /// <summary>How far tips and outlines reach outside the drawing's view box, as fractions of its size.</summary>
    public Edges Overhang => _parsed.Value.Overhang;

    public void Draw(SKCanvas canvas, float width, float height)
    {
        if (_parsed.Value.Picture is { } drawing)
            Draw(canvas, drawing, width, height);
    }

    private static void Draw(SKCanvas canvas, SKPicture drawing, float width, float height)
    {
        canvas.Scale(width / drawing.CullRect.Width, height / drawing.CullRect.Height);
        canvas.Translate(-drawing.CullRect.Left, -drawing.CullRect.Top);
        canvas.DrawPicture(drawing);
    }

    private SKPicture? Parse(byte[] file)
    {
        try
        {
            SvgReferences.RefuseExternal(file);
            using var svg = new SKSvg();
            if (svg.Load(new MemoryStream(file)) is { } drawing)
                return Detach(drawing);

            Log.Error($"The picture {_name} is no SVG drawing.");
        }
        catch (Exception error)
        {
            Log.Error($"The picture {_name} can't be read: {error.Message}");
        }

        return null;
    }

    /// <summary>The parser owns its picture, and keeps the whole document beside it.</summary>
    private static SKPicture Detach(SKPicture drawing)
    {
        using var recorder = new SKPictureRecorder();
        drawing.Playback(recorder.BeginRecording(drawing.CullRect));
        return recorder.EndRecording();
    }

    /// <summary>Measured by drawing it once.</summary>
    private static Edges MeasureOverhang(SKPicture drawing)
    {
        const int frame = 64, room = 16, size = frame + room * 2;
        var texture = new Texture(size, size);
        using (var canvas = new TextureCanvas(texture))
        {
            canvas.Canvas.Translate(room, room);
            Draw(canvas.Canvas, drawing, frame, frame);
        }

        int left = room, top = room, right = size - room, bottom = size - room;
        for (var y = 0; y < size; y++)
        {
            for (var x = 0; x < size; x++)
            {
                if (texture.Pixels[(y * size + x) * 4 + 3] > 0)
                    (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
            }
        }

        return new Edges(Share(room - left), Share(bottom - size + room), Share(right - size + room), Share(room - top));

        static float Share(int pixels) => pixels == 0 ? 0 : (pixels + 1f) / frame;
    }
}
