using System.Runtime.InteropServices;
using SkiaSharp;

namespace Embermoor.Engine;

/// <summary>Lets Skia paint straight into the memory of a texture, or of a rectangle in
/// it. What it paints is there after <see cref="Dispose"/>.</summary>
internal readonly struct TextureCanvas : IDisposable
{
    private readonly Texture _texture;
    private readonly GCHandle _memory;
    private readonly SKSurface _surface;
    private readonly int _top, _height;

    public SKCanvas Canvas => _surface.Canvas;

    public TextureCanvas(Texture texture) : this(texture, 0, 0, texture.Width, texture.Height) { }

    public TextureCanvas(Texture texture, int left, int top, int width, int height)
    {
        (_texture, _top, _height) = (texture, top, height);
        _memory = GCHandle.Alloc(texture.Pixels, GCHandleType.Pinned);
        var start = _memory.AddrOfPinnedObject() + (top * texture.Width + left) * 4;
        _surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), start, texture.Width * 4);
    }

    public void Dispose()
    {
        _surface.Dispose();
        _memory.Free();
        _texture.MarkDirty(_top, _height);
    }
}
