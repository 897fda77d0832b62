using Embermoor.Engine;

namespace Gallery;

/// <summary>A software renderer for quads: slow but exact, and needs no GPU.</summary>
internal sealed class QuadPainter(int width, int height, Colour background)
{
    public Texture Texture { get; } = Filled(width, height, background);

    /// <summary>Screen units from the lower left corner.</summary>
    public void Draw(ReadOnlySpan<Quad> quads, float x = 0, float y = 0)
    {
        foreach (var quad in quads)
            Draw(quad, x, y);
    }

    private void Draw(in Quad quad, float x, float y)
    {
        var scale = Rendering.PixelsPerUnit;
        float left = (quad.Left + x) * scale, right = (quad.Right + x) * scale;
        float top = Texture.Height - (quad.Top + y) * scale, bottom = Texture.Height - (quad.Bottom + y) * scale;
        Span<float> found = stackalloc float[4];
        for (var row = Math.Max(0, (int)MathF.Ceiling(top - 0.5f)); row < Math.Min(Texture.Height, bottom - 0.5f); row++)
        {
            var down = (row + 0.5f - top) / (bottom - top);
            var tint = Colour.Lerp(quad.TopColour, quad.BottomColour, down);
            var v = (quad.V0 + (quad.V1 - quad.V0) * down) * quad.Texture.Height;
            for (var column = Math.Max(0, (int)MathF.Ceiling(left - 0.5f)); column < Math.Min(Texture.Width, right - 0.5f); column++)
            {
                var u = (quad.U0 + (quad.U1 - quad.U0) * (column + 0.5f - left) / (right - left)) * quad.Texture.Width;
                Sample(quad.Texture, u, v, found);
                Blend((row * Texture.Width + column) * 4, found, tint);
            }
        }
    }

    private void Blend(int at, Span<float> colour, Colour tint)
    {
        var behind = 1 - colour[3] * tint.A / 255;
        Texture.Pixels[at] = Byte(colour[0] * tint.R * tint.A + Texture.Pixels[at] * behind);
        Texture.Pixels[at + 1] = Byte(colour[1] * tint.G * tint.A + Texture.Pixels[at + 1] * behind);
        Texture.Pixels[at + 2] = Byte(colour[2] * tint.B * tint.A + Texture.Pixels[at + 2] * behind);
    }

    /// <summary>Bilinear filtering, as on a GPU.</summary>
    private static void Sample(Texture texture, float u, float v, Span<float> result)
    {
        result.Clear();
        int left = (int)MathF.Floor(u - 0.5f), top = (int)MathF.Floor(v - 0.5f);
        for (var corner = 0; corner < 4; corner++)
        {
            int x = left + (corner & 1), y = top + (corner >> 1);
            var weight = (1 - MathF.Abs(u - 0.5f - x)) * (1 - MathF.Abs(v - 0.5f - y));
            var at = (Math.Clamp(y, 0, texture.Height - 1) * texture.Width + Math.Clamp(x, 0, texture.Width - 1)) * 4;
            for (var channel = 0; channel < 4; channel++)
                result[channel] += texture.Pixels[at + channel] * weight;
        }
    }

    private static Texture Filled(int width, int height, Colour colour)
    {
        var texture = new Texture(width, height);
        for (var i = 0; i < texture.Pixels.Length; i += 4)
        {
            (texture.Pixels[i], texture.Pixels[i + 1], texture.Pixels[i + 2], texture.Pixels[i + 3]) =
                (Byte(colour.R * 255), Byte(colour.G * 255), Byte(colour.B * 255), 255);
        }

        return texture;
    }

    private static byte Byte(float value) => (byte)Math.Clamp(value + 0.5f, 0, 255);
}
