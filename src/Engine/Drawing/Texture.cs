namespace Embermoor.Engine;

/// <summary>
/// Pixels in memory, premultiplied RGBA, top row first. The renderer uploads them when <see cref="Version"/> has changed.
/// </summary>
public sealed class Texture(int width, int height, bool repeat = false)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public bool Repeat { get; } = repeat;
    public byte[] Pixels { get; private set; } = new byte[width * height * 4];

    /// <summary>Raise it after writing pixels, or call <see cref="MarkDirty"/>.</summary>
    public int Version { get; set; }

    /// <summary>
    /// The rows written since the last upload, in bands that don't touch; <c>Bottom</c> is exclusive. Empty means the whole texture.
    /// </summary>
    internal List<(int Top, int Bottom)> Dirty { get; } = [];

    /// <summary>The GPU id of the uploaded copy; 0 before the first upload.</summary>
    internal uint DeviceId { get; set; }
    internal int UploadedVersion { get; set; } = -1;

    /// <summary>Its memory has been released, though hidden objects may still refer to it.</summary>
    internal bool IsDropped => Pixels.Length == 0;
    internal void Drop() => Pixels = [];

    /// <summary>Marks rows for upload, but none between them: two letters at both ends of an atlas would take 16 MB.</summary>
    public void MarkDirty(int top, int height)
    {
        var bottom = top + height;
        for (var i = Dirty.Count - 1; i >= 0; i--)
        {
            var band = Dirty[i];
            if (band.Top > bottom || band.Bottom < top)
                continue;

            (top, bottom) = (Math.Min(top, band.Top), Math.Max(bottom, band.Bottom));
            Dirty.RemoveAt(i);
        }

        Dirty.Add((top, bottom));
        Version++;
    }

    /// <summary>Called by the renderer after an upload.</summary>
    internal void MarkUploaded()
    {
        Dirty.Clear();
        UploadedVersion = Version;
    }
}
