using SkiaSharp;

namespace Embermoor.Engine;

/// <summary>Writes and reads PNG files: screenshots and the gallery's sheets.</summary>
public static class PngFile
{
    /// <summary>Null when the file is not an image.</summary>
    public static Texture? Load(string path)
    {
        using var decoded = SKBitmap.Decode(path);
        using var bitmap = decoded?.Copy(SKColorType.Rgba8888);
        if (bitmap == null)
            return null;

        var texture = new Texture(bitmap.Width, bitmap.Height);
        bitmap.Bytes.CopyTo(texture.Pixels, 0);
        return texture;
    }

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
