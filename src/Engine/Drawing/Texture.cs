namespace Embermoor.Engine;

/// <summary>A picture in memory, premultiplied RGBA, top row first. Whoever draws uploads it when <see cref="Version"/> has changed; headless nobody does.</summary>
public sealed class Texture(int width, int height, bool repeat = false, bool mipmaps = false)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public bool Repeat { get; } = repeat;

    /// <summary>For pictures that are shown much smaller than they are, such as those lying in the world.</summary>
    public bool Mipmaps { get; } = mipmaps;
    public byte[] Pixels { get; private set; } = new byte[width * height * 4];

    /// <summary>Raise it after writing pixels, or call <see cref="MarkDirty"/>.</summary>
    public int Version { get; set; }

    /// <summary>What was written since the last upload, from <c>Left, Top</c> up to but without <c>Right, Bottom</c>. Empty: all of it counts.</summary>
    internal (int Left, int Top, int Right, int Bottom) Dirty { get; private set; }

    /// <summary>The device's own number for the uploaded copy; 0 before the first upload.</summary>
    internal uint DeviceId { get; set; }
    internal int UploadedVersion { get; set; } = -1;

    /// <summary>Its memory is wanted back, though hidden things may still refer to it.</summary>
    internal bool IsDropped => Pixels.Length == 0;
    internal void Drop() => Pixels = [];

    /// <summary>Says that a rectangle of pixels was written.</summary>
    public void MarkDirty(int left, int top, int width, int height)
    {
        var d = Dirty;
        Dirty = d.Right == 0
            ? (left, top, left + width, top + height)
            : (Math.Min(d.Left, left), Math.Min(d.Top, top), Math.Max(d.Right, left + width), Math.Max(d.Bottom, top + height));
        Version++;
    }

    /// <summary>For the drawing side, after an upload.</summary>
    internal void MarkUploaded()
    {
        Dirty = default;
        UploadedVersion = Version;
    }
}
