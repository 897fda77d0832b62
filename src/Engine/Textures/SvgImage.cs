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

    private protected override Edges Overhang(float width, float height)
    {
        var share = _drawing.Overhang;
        return new Edges(share.Left * width, share.Bottom * height, share.Right * width, share.Top * height);
    }

    private protected override void Paint(SKCanvas canvas, float width, float height) => _drawing.Draw(canvas, width, height);
}
