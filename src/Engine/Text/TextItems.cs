/*
 * Turns tagged text into a flat run of items in one pass. Read resets the tag state, then offers
 * each bracketed part to ReadTag, which changes the state for what follows or adds an image; the
 * rest goes to AddCharacter. Both kinds of item come from Add, which stamps the current colour,
 * scale and strike on a new slot. Callers use Count and the indexer afterwards, until the next
 * Read overwrites the slots.
 */
using System.Globalization;
using System.Text;

namespace Embermoor.Engine;

/// <summary>One element of a text: a character or an inline image.</summary>
internal struct TextItem
{
    public FontGlyph Glyph;
    public VectorImage? Image;

    /// <summary>The sprite that the inline image was last drawn with.</summary>
    public Sprite? Shown;

    /// <summary>To the next item at size 1, the space between letters included.</summary>
    public float Advance;
    /// <summary>
    /// The part of Advance that is spacing; a tag's scale doesn't change it.
    /// </summary>
    public float Space;
    public Colour? Colour;
    /// <summary>
    /// Stays 0 for an image, which therefore neither ends a line nor is blank.
    /// </summary>
    public int Character;

    /// <summary>Its size relative to the label's. The line keeps its height.</summary>
    public float Scale;
    public bool IsStruck;

    public readonly bool EndsLine => Character == '\n';
    public readonly bool IsBlank => Character is ' ' or '\t' or 0x200B;
}

/// <summary>Parses a text with its tags into items. The buffer is reused for the next text.</summary>
internal sealed class TextItems
{
    /// <summary>The height of an inline image relative to the font size: as high as the line.</summary>
    public const float ImageSize = 1.2f;
    private const int DeepestColour = 8;

    private readonly Colour[] _colours = new Colour[DeepestColour];
    private TextItem[] _items = new TextItem[16];
    /// <summary>
    /// How many colour tags are open. It counts on past DeepestColour so that closing tags still
    /// pair up; the deeper levels share the last slot.
    /// </summary>
    private int _colour;
    private bool _bold, _struck;
    private float _scale;

    public int Count { get; private set; }
    public bool HasImages { get; private set; }
    /// <summary>
    /// Checked against the buffer's length, not Count, so an index from Count on can give a
    /// leftover of an earlier text.
    /// </summary>
    public ref TextItem this[int index] => ref _items[index];

    public void Read(ReadOnlySpan<char> text, Font font, float letterSpacing)
    {
        (Count, HasImages, _colour, _bold, _struck, _scale) = (0, false, 0, false, false, 1);
        while (text.Length > 0)
        {
            // When the tag is refused, only the '<' becomes text and reading resumes right behind
            // it: "<<b>" shows one '<' and then switches to bold.
            if (text[0] == '<' && text.IndexOf('>') is var end and > 0 && ReadTag(text[1..end], letterSpacing))
            {
                text = text[(end + 1)..];
                continue;
            }

            // A broken surrogate gives the replacement character and a length of 1, so the loop
            // still moves on.
            Rune.DecodeFromUtf16(text, out var character, out var length);
            text = text[length..];
            if (character.Value != '\r')
                AddCharacter(character.Value, _bold ? font.Bold ?? font : font, letterSpacing);
        }
    }

    private void AddCharacter(int character, Font font, float letterSpacing)
    {
        ref var item = ref Add();
        item.Character = character;
        // A line break and a zero-width space keep an empty glyph and an advance of 0.
        if (character is '\n' or 0x200B)
            return;

        item.Glyph = font.Glyph(character == '\t' ? ' ' : character);
        item.Space = font.LetterSpacing + letterSpacing;
        // A glyph advance of 0.5 at 150% with a space of 0.1 gives 0.85.
        item.Advance = item.Glyph.Advance * _scale + item.Space;
    }

    private ref TextItem Add()
    {
        // Resizing moves the items to a new array, so a reference to an item must not be held
        // across another Add.
        if (Count == _items.Length)
            Array.Resize(ref _items, Count * 2);
        ref var item = ref _items[Count++];
        item = new TextItem { Colour = _colour > 0 ? _colours[Math.Min(_colour, DeepestColour) - 1] : null };
        (item.Scale, item.IsStruck) = (_scale, _struck);
        return ref item;
    }

    /// <summary>False for what is no tag of ours; it is then shown as text.</summary>
    private bool ReadTag(ReadOnlySpan<char> tag, float letterSpacing)
    {
        if (tag is "b" or "/b")
        {
            _bold = tag.Length == 1;
        }
        else if (tag is "s" or "/s")
        {
            _struck = tag.Length == 1;
        }
        else if (tag is "/size")
        {
            _scale = 1;
        }
        else if (tag.StartsWith("size=") && tag[^1] == '%' && int.TryParse(tag[5..^1], NumberStyles.None, null, out var percent))
        {
            // Percentages don't multiply when nested: each replaces the one before, and the
            // closing tag returns to 1. A value of 400 is cut to 200 and gives 2.
            _scale = Math.Clamp(percent, 25, 200) / 100f;
        }
        else if (tag is "/color")
        {
            // A closing tag too many is swallowed without effect.
            _colour = Math.Max(0, _colour - 1);
        }
        else if (tag.StartsWith("color=") && TryReadColour(Unquoted(tag[6..]), out var colour))
        {
            // The first colour goes to slot 0 and raises the depth to 1, which Add turns back into
            // slot 0.
            _colours[Math.Min(_colour++, DeepestColour - 1)] = colour;
        }
        else if (tag.StartsWith("sprite name="))
        {
            return AddPicture(Fonts.Sprite(Unquoted(tag[12..])), letterSpacing);
        }
        else if (tag.StartsWith("sprite index=")
            && int.TryParse(Unquoted(tag[13..]), NumberStyles.None, CultureInfo.InvariantCulture, out var index))
        {
            return AddPicture(Fonts.Sprite(index), letterSpacing);
        }
        else
        {
            return false;
        }

        return true;
    }

    private bool AddPicture(VectorImage? image, float letterSpacing)
    {
        // An unknown name or index, or a sprite without a picture, leaves the tag visible as text.
        if (image == null)
            return false;

        ref var item = ref Add();
        item.Image = image;
        item.Space = letterSpacing;
        // The width follows from the fixed height: an image of 40 by 20 advances 1.2 * 40 / 20 =
        // 2.4, plus the spacing.
        item.Advance = ImageSize * image.Width / image.Height + letterSpacing;
        HasImages = true;
        return true;
    }

    private static ReadOnlySpan<char> Unquoted(ReadOnlySpan<char> value) => value.Trim().Trim("\"'");

    private static bool TryReadColour(ReadOnlySpan<char> text, out Colour colour)
    {
        // The kit's colours are asked before the fixed names below, so a kit colour called "red"
        // wins. The fixed names match in lower case only.
        if (Colour.TryParse(text, out colour) || Kit.TryGetColour(text, out colour))
            return true;

        uint? named = text switch
        {
            "black" => 0x000000FF,
            "white" => 0xFFFFFFFF,
            "grey" or "gray" => 0x9AA3B8FF,
            "red" => 0xFF5A5AFF,
            "green" => 0x8CDC5CFF,
            "blue" => 0x5AAEFFFF,
            "yellow" => 0xFFD94AFF,
            "orange" => 0xFFA03CFF,
            "purple" => 0xB470F2FF,
            _ => null,
        };
        // The 0 merely fills the out parameter; callers must go by the result.
        colour = Colour.FromBits(named ?? 0);
        return named != null;
    }
}
