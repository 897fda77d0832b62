namespace Embermoor.Engine;

/// <summary>A rectangle of a shared texture.</summary>
public readonly record struct AtlasRegion(Texture Page, int Left, int Top, int Width, int Height)
{
    internal TextureCanvas Open() => new(Page, Left, Top, Width, Height);

    /// <summary>Copies a texture of the same size into the region.</summary>
    internal void Copy(Texture from)
    {
        for (var y = 0; y < Height; y++)
            from.Pixels.AsSpan(y * Width * 4, Width * 4).CopyTo(Page.Pixels.AsSpan(((Top + y) * Page.Width + Left) * 4));
        Page.MarkDirty(Top, Height);
    }
}
