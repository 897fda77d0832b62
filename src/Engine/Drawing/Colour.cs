using System.Globalization;
using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Red, green, blue and alpha from 0 to 1, not premultiplied. Values above 1 glow.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Black = new(0, 0, 0);
    public static readonly Colour Clear = new(1, 1, 1, 0);

    public Vector3 Rgb => new(R, G, B);

    public Colour WithAlpha(float alpha) => this with { A = alpha };

    public Colour Multiply(Colour other) => new(R * other.R, G * other.G, B * other.B, A * other.A);

    public static Colour Lerp(Colour a, Colour b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new Colour(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    }

    /// <summary>Reads <c>#RRGGBB</c> or <c>#RRGGBBAA</c>.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Colour colour)
    {
        colour = default;
        if (text.Length is not (7 or 9) || text[0] != '#'
            || !uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
        {
            return false;
        }

        if (text.Length == 7)
            bits = bits << 8 | 255;
        colour = FromBits(bits);
        return true;
    }

    /// <summary>From a number written 0xRRGGBBAA.</summary>
    public static Colour FromBits(uint rgba) =>
        new((rgba >> 24) / 255f, (rgba >> 16 & 255) / 255f, (rgba >> 8 & 255) / 255f, (rgba & 255) / 255f);

    public override string ToString() => $"#{(byte)(R * 255):X2}{(byte)(G * 255):X2}{(byte)(B * 255):X2}{(byte)(A * 255):X2}";
}
