using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A texture and the part of it that is shown.</summary>
internal readonly record struct TextureRegion(Texture Texture, float U0, float V0, float U1, float V1)
{
    /// <param name="size">The height of an icon in screen units, for its sharpness.</param>
    public static TextureRegion Of(EffectTexture picture, VectorImage? icon, float size)
    {
        if (icon != null)
        {
            var sprite = icon.GetSprite(size * icon.Width / icon.Height, size);
            return new TextureRegion(sprite.Texture, sprite.U0, sprite.V0, sprite.U1, sprite.V1);
        }
        picture.Find(out var texture, out var u0, out var v0, out var u1, out var v1);
        return new TextureRegion(texture, u0, v0, u1, v1);
    }
}

internal static class QuadShape
{
    /// <param name="right">From the middle to the right side.</param>
    /// <param name="up">From the middle to the upper side.</param>
    public static void Add(QuadBatch quads, in TextureRegion picture, Vector3 middle, Vector3 right, Vector3 up, Colour colour, float light) =>
        quads.Add(picture.Texture, middle - right + up, middle - right - up, middle + right - up, middle + right + up,
            picture.U0, picture.V0, picture.U1, picture.V1, colour, light);

    /// <summary>
    /// Shows the same on the screen, but nearer to the eye by as much as the picture is large: else smoke would be cut off where it
    /// touches the ground.
    /// </summary>
    /// <param name="nearer">Units that come on top of it.</param>
    public static void AddInFront(QuadBatch quads, in TextureRegion picture, Vector3 middle, Vector3 right, Vector3 up, Colour colour, float light, in ViewPoint view, float nearer)
    {
        nearer += up.Length() * 1.25f;
        if (view.IsFlat)
        {
            Add(quads, picture, middle - view.Forward * nearer, right, up, colour, light);
            return;
        }
        var way = view.Eye - middle;
        var part = Math.Min(0.5f, nearer / Math.Max(way.Length(), 0.1f));
        Add(quads, picture, middle + way * part, right * (1 - part), up * (1 - part), colour, light);
    }
}
