namespace Embermoor.Engine;

/// <summary>A picture in memory, premultiplied RGBA. Whoever draws uploads it when <see cref="Version"/> has changed; headless nobody does.</summary>
public sealed class Texture(int width, int height, bool repeat = false)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public bool Repeat { get; } = repeat;
    public byte[] Pixels { get; } = new byte[width * height * 4];

    /// <summary>Raise it after writing pixels.</summary>
    public int Version { get; set; }

    /// <summary>The device's own number for the uploaded copy; 0 before the first upload.</summary>
    internal uint DeviceId { get; set; }
    internal int UploadedVersion { get; set; } = -1;
}
