using SkiaSharp;

namespace Embermoor.Engine;

/// <summary>Writes pictures that people look at: screenshots, sheets of the gallery.</summary>
public static class PictureFile
{
    public static unsafe void SavePng(Texture texture, string path)
    {
        fixed (byte* pixels = texture.Pixels)
        {
            var info = new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
            using var map = new SKPixmap(info, (nint)pixels);
            using var file = File.Create(path);
            map.Encode(file, SKEncodedImageFormat.Png, 100);
        }
    }
}
