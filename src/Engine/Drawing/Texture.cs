namespace Embermoor.Engine;

/// <summary>
/// Pixels in memory, premultiplied RGBA, top row first. The renderer uploads them when <see cref="Version"/> has changed.
/// </summary>
public sealed class Texture(int width, int height, bool repeat = false, bool mipmaps = false)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public bool Repeat { get; } = repeat;

    /// <summary>For textures that are drawn much smaller than they are, such as those in the world.</summary>
    public bool Mipmaps { get; } = mipmaps;
    public byte[] Pixels { get; private set; } = new byte[width * height * 4];

    /// <summary>Raise it after writing pixels, or call <see cref="MarkDirty"/>.</summary>
    public int Version { get; set; }

    /// <summary>
    /// The rectangle written since the last upload; <c>Right</c> and <c>Bottom</c> are exclusive. Empty means the whole texture.
    /// </summary>
    internal (int Left, int Top, int Right, int Bottom) Dirty { get; private set; }

    /// <summary>The GPU id of the uploaded copy; 0 before the first upload.</summary>
    internal uint DeviceId { get; set; }
    internal int UploadedVersion { get; set; } = -1;

    /// <summary>Its memory has been released, though hidden objects may still refer to it.</summary>
    internal bool IsDropped => Pixels.Length == 0;
    internal void Drop() => Pixels = [];

    /// <summary>Marks a rectangle of pixels for upload.</summary>
    public void MarkDirty(int left, int top, int width, int height)
    {
        var d = Dirty;
        Dirty = d.Right == 0
            ? (left, top, left + width, top + height)
            : (Math.Min(d.Left, left), Math.Min(d.Top, top), Math.Max(d.Right, left + width), Math.Max(d.Bottom, top + height));
        Version++;
    }

    /// <summary>Called by the renderer after an upload.</summary>
    internal void MarkUploaded()
    {
        Dirty = default;
        UploadedVersion = Version;
    }
}
