using SkiaSharp;

namespace Embermoor.Engine;

/// <summary>The typeface and glyph that show a character, and its advance at size 1.</summary>
internal readonly record struct FontGlyph(int Face, ushort Id, float Advance)
{
    private const float Measured = 1000;
    private static readonly List<SKTypeface> Faces = [];
    private static readonly List<SKFont> Rulers = [];

    /// <summary>Glyph 0 of every typeface is the box for characters it lacks.</summary>
    public bool IsMissing => Id == 0;

    public static SKTypeface FaceOf(int face) => Faces[face];

    public static FontGlyph Of(SKTypeface typeface, int character)
    {
        var face = Faces.FindIndex(known => known.Handle == typeface.Handle);
        if (face < 0)
        {
            face = Faces.Count;
            Faces.Add(typeface);
            Rulers.Add(new SKFont(typeface, Measured) { LinearMetrics = true, Hinting = SKFontHinting.None });
        }

        var id = Rulers[face].GetGlyph(character);
        return new FontGlyph(face, id, Rulers[face].GetGlyphWidths([id])[0] / Measured);
    }
}
