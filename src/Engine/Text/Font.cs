using SkiaSharp;

namespace Embermoor.Engine;

/// <summary>A typeface and its fallbacks for missing characters.</summary>
public sealed class Font : IDestroyable
{
    private static readonly HashSet<int> Reported = [];

    private readonly SKTypeface _typeface;
    private readonly Dictionary<int, FontGlyph> _glyphs = [];
    private Font[] _fallbacks = [];

    /// <summary>From the bytes of a TTF or OTF file.</summary>
    public Font(string name, byte[] file)
    {
        Name = name;
        _typeface = SKTypeface.FromData(SKData.CreateCopy(file)) ?? throw new FormatException($"The font {name} can't be read.");
    }

    public string Name { get; }
    public bool IsDestroyed { get; private set; }

    /// <summary>Extra space after each letter, as a share of the size.</summary>
    public float LetterSpacing { get; set; }

    /// <summary>What the tag &lt;b&gt; switches to.</summary>
    public Font? Bold { get; set; }

    /// <summary>Asked in this order for characters that this font lacks.</summary>
    public IReadOnlyList<Font> Fallbacks
    {
        get => _fallbacks;
        set
        {
            _fallbacks = [.. value];
            _glyphs.Clear();
        }
    }

    /// <summary>True when it can show the character without the system's fonts.</summary>
    public bool Has(int character) => _fallbacks.Prepend(this).Any(font => !FontGlyph.Of(font._typeface, character).IsMissing);

    internal void Release() => IsDestroyed = true;

    internal FontGlyph Glyph(int character)
    {
        if (_glyphs.TryGetValue(character, out var known))
            return known;

        var found = Find(character);
        _glyphs.Add(character, found);
        return found;
    }

    private FontGlyph Find(int character)
    {
        var own = FontGlyph.Of(_typeface, character);
        if (!own.IsMissing)
            return own;

        foreach (var other in _fallbacks)
        {
            if (FontGlyph.Of(other._typeface, character) is { IsMissing: false } found)
                return found;
        }

        if (SKFontManager.Default.MatchCharacter(null, _typeface.FontStyle, null, character) is { } system
            && FontGlyph.Of(system, character) is { IsMissing: false } substitute)
        {
            return substitute;
        }

        if (Reported.Add(character))
            Log.Warning($"No font has the character U+{character:X4}; a box stands in for it.");
        return own;
    }
}
