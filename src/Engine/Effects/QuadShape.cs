using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A texture and the part of it that is shown.</summary>
internal readonly record struct TextureRegion(Texture Texture, float U0, float V0, float U1, float V1)
{
    /// <param name="size">The height of an icon in screen units, for its sharpness.</param>
    public static TextureRegion Of(EffectTexture source, VectorImage? icon, float size)
    {
        if (icon != null)
        {
            var sprite = icon.GetSprite(size * icon.Width / icon.Height, size);
            return new TextureRegion(sprite.Texture, sprite.U0, sprite.V0, sprite.U1, sprite.V1);
        }

        source.Find(out var texture, out var u0, out var v0, out var u1, out var v1);
        return new TextureRegion(texture, u0, v0, u1, v1);
    }
}

internal static class QuadShape
{
    /// <param name="right">From the middle to the right side.</param>
    /// <param name="up">From the middle to the upper side.</param>
    public static void Add(QuadBatch quads, in TextureRegion region, Vector3 centre, Vector3 right, Vector3 up, Colour colour,
        float light) =>
        quads.Add(region.Texture, centre - right + up, centre - right - up, centre + right - up, centre + right + up,
            region.U0, region.V0, region.U1, region.V1, colour, light);

    /// <summary>
    /// Moves the quad toward the camera by its own size without changing how it looks on screen, or smoke would be cut off by the ground.
    /// </summary>
    /// <param name="depthOffset">An additional offset toward the camera.</param>
    public static void AddInFront(QuadBatch quads, in TextureRegion region, Vector3 centre, Vector3 right, Vector3 up, Colour colour,
        float light, in ViewPoint view, float depthOffset)
    {
        depthOffset += up.Length() * 1.25f;
        if (view.IsFlat)
        {
            Add(quads, region, centre - view.Forward * depthOffset, right, up, colour, light);
            return;
        }

        var toEye = view.Eye - centre;
        var part = Math.Min(0.5f, depthOffset / Math.Max(toEye.Length(), 0.1f));
        Add(quads, region, centre + toEye * part, right * (1 - part), up * (1 - part), colour, light);
    }
}
