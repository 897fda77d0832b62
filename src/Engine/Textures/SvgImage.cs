using SkiaSharp;

namespace Embermoor.Engine;

/// <summary>An image from an SVG file.</summary>
public sealed class SvgImage : VectorImage
{
    private readonly SvgDrawing _drawing;

    public SvgImage(string name, byte[] file) : this(name, new SvgDrawing(name, file)) { }

    internal SvgImage(string name, SvgDrawing drawing) : base(name) => _drawing = drawing;

    public override float Width => _drawing.Width;
    public override float Height => _drawing.Height;

    /// <summary>Writes and parses a large drawing in the background. Without a window to show it, the image stays blank.</summary>
    public static Task<SvgImage> GenerateAsync(string name, Func<byte[]> write)
    {
        if (!Runtime.Current.DrawSources.IsShown)
            return Task.FromResult(Parse("""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1" />"""u8.ToArray()));

        return Task.Run(() => Parse(write()));

        SvgImage Parse(byte[] file)
        {
            var image = new SvgImage(name, file) { IsStandalone = true };

            // Asking for the size waits until the drawing is parsed.
            _ = image.Width;
            return image;
        }
    }

    private protected override Edges Overhang(float width, float height)
    {
        var share = _drawing.Overhang;
        return new Edges(share.Left * width, share.Bottom * height, share.Right * width, share.Top * height);
    }

    private protected override void Paint(SKCanvas canvas, float width, float height) => _drawing.Draw(canvas, width, height);
}
