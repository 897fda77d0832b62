using Raylib_cs;

namespace Embermoor.Engine;

/// <summary>Keeps the GPU's copies of textures up to date.</summary>
internal sealed unsafe class DeviceTextures
{
    private const int WrapS = 0x2802, WrapT = 0x2803, Magnify = 0x2800, Minify = 0x2801, Clamp = 0x812F, Repeat = 0x2901, Linear = 0x2601;

    /// <summary>An upload replaces the texture that is bound to the slot, so it takes one that no shader reads.</summary>
    private const int UploadSlot = 15;

    private readonly DeviceCopies<Texture, uint> _uploads = new(Rlgl.UnloadTexture,
        static texture => (texture.DeviceId, texture.UploadedVersion) = (0, -1), static texture => texture.IsDropped);

    /// <summary>The GPU id of a texture, which is uploaded if it is new or has changed.</summary>
    public uint this[Texture texture]
    {
        get
        {
            if (texture.UploadedVersion != texture.Version && !texture.IsDropped)
                Upload(texture);
            return texture.DeviceId;
        }
    }

    public void Sweep() => _uploads.Sweep();
    public void Unload() => _uploads.Unload();

    private void Upload(Texture texture)
    {
        Rlgl.ActiveTextureSlot(UploadSlot);
        fixed (byte* pixels = texture.Pixels)
        {
            if (texture.DeviceId == 0)
            {
                Create(texture, pixels);
            }
            else
            {
                // Whole rows are contiguous in memory.
                foreach (var (top, bottom) in texture.Dirty is [] ? [(0, texture.Height)] : texture.Dirty)
                {
                    Rlgl.UpdateTexture(texture.DeviceId, 0, top, texture.Width, bottom - top, PixelFormat.UncompressedR8G8B8A8,
                        pixels + top * texture.Width * 4);
                }
            }
        }

        Rlgl.ActiveTextureSlot(0);
        texture.MarkUploaded();
    }

    private void Create(Texture texture, byte* pixels)
    {
        var id = texture.DeviceId = Rlgl.LoadTexture(pixels, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        _uploads.Add(texture, id);
        Smooth(id, texture.Repeat);
    }

    public static void Smooth(uint id, bool repeat)
    {
        Rlgl.TextureParameters(id, Magnify, Linear);
        Rlgl.TextureParameters(id, Minify, Linear);
        Rlgl.TextureParameters(id, WrapS, repeat ? Repeat : Clamp);
        Rlgl.TextureParameters(id, WrapT, repeat ? Repeat : Clamp);
    }
}
