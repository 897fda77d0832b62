/*
 * Draws an SVG document stretched to the requested size, from a single parse whose outcome, even a
 * failure, is kept in a Lazy that the background task shares with Width, Height and Paint.
 */
using SkiaSharp;
using Svg.Skia;

namespace Embermoor.Engine;

/// <summary>A picture from an SVG file. The file is parsed in the background, or at the latest when the picture is first shown.</summary>
public sealed class SvgPicture : Picture
{
    private readonly Lazy<SKPicture?> _drawing;

    /// <summary>Owns the drawing.</summary>
    private readonly SKSvg _svg = new();

    public SvgPicture(string name, byte[] file) : base(name)
    {
        _drawing = new Lazy<SKPicture?>(() => Parse(file));
        Task.Run(() => _drawing.Value);
    }

    public override float Width => _drawing.Value?.CullRect.Width ?? 1;
    public override float Height => _drawing.Value?.CullRect.Height ?? 1;

    private protected override void Paint(SKCanvas canvas, float width, float height)
    {
        if (_drawing.Value is not { } drawing)
            return;
        // The last call applies first: with a CullRect from 10 to 30 and a width of 40, x = 30
        // moves to 20 and then scales to 40.
        canvas.Scale(width / drawing.CullRect.Width, height / drawing.CullRect.Height);
        canvas.Translate(-drawing.CullRect.Left, -drawing.CullRect.Top);
        canvas.DrawPicture(drawing);
    }

    private SKPicture? Parse(byte[] file)
    {
        // An exception that escaped would be kept by the Lazy and thrown again at each use.
        try
        {
            if (_svg.Load(new MemoryStream(file)) is { } drawing)
                return drawing;
            Log.Error($"The picture {Name} is no SVG drawing.");
        }
        catch (Exception error)
        {
            Log.Error($"The picture {Name} can't be read: {error.Message}");
        }
        return null;
    }
}
