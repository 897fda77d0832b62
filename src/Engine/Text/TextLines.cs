namespace Embermoor.Engine;

/// <summary>From the first item up to but without the end; the width, at font size 1, leaves out blanks at its end.</summary>
internal readonly record struct TextLine(int First, int End, float Width);

/// <summary>Breaks items into lines.</summary>
internal sealed class TextLines
{
    /// <summary>Closing marks that may not begin a line where words have no blanks between them.</summary>
    private const string NeverFirst = "、。，．・：；？！）」』】〉》ー々";

    /// <summary>As a share of the line above it.</summary>
    private const float LongestLoneWord = 0.4f;

    private TextLine[] _lines = new TextLine[4];

    public int Count { get; private set; }
    public float Widest { get; private set; }

    /// <summary>A single word was longer than a line and had to be cut.</summary>
    public bool CutWord { get; private set; }
    public ref readonly TextLine this[int index] => ref _lines[index];

    /// <summary>The limit is a width at font size 1.</summary>
    public void Break(TextItems items, float limit)
    {
        (Count, Widest, CutWord) = (0, 0, false);
        int first = 0, chance = -1;
        float width = 0, solid = 0, solidAtChance = 0, widthAtChance = 0;
        for (var i = 0; i < items.Count; i++)
        {
            ref var item = ref items[i];
            if (item.EndsLine)
            {
                Add(first, i, solid);
                (first, chance, width, solid) = (i + 1, -1, 0, 0);
                continue;
            }

            var next = width + item.Advance;
            if (!item.IsBlank && next - item.Space > limit && i > first)
            {
                if (chance > first)
                {
                    Add(first, chance, solidAtChance);
                    (first, width, solid) = (chance, width - widthAtChance, solid - widthAtChance);
                }
                else
                {
                    CutWord = true;
                    Add(first, i, solid);
                    (first, width, solid) = (i, 0, 0);
                }

                chance = -1;
                next = width + item.Advance;
            }

            width = next;
            if (!item.IsBlank)
                solid = width - item.Space;
            if (i + 1 < items.Count && MayBreakAfter(items, i))
                (chance, solidAtChance, widthAtChance) = (i + 1, solid, width);
        }

        Add(first, items.Count, solid);
    }

    /// <summary>A short word that ends a paragraph alone on its line gets the word before it for company.</summary>
    public void JoinLoneWords(TextItems items)
    {
        for (var i = 1; i < Count; i++)
        {
            ref var last = ref _lines[i];
            ref var before = ref _lines[i - 1];
            var endsParagraph = last.End == items.Count || items[last.End].EndsLine;
            if (!endsParagraph || before.End < last.First || last.Width > before.Width * LongestLoneWord || LastWord(items, last) > last.First)
                continue;

            var start = LastWord(items, before);
            var joined = Line(items, start, last.End);
            if (start > before.First && joined.Width <= Widest)
                (before, last) = (Line(items, before.First, start), joined);
        }
    }

    /// <summary>Where it begins.</summary>
    private static int LastWord(TextItems items, TextLine line)
    {
        var start = line.End - 1;
        while (start > line.First && !MayBreakAfter(items, start - 1))
            start--;
        return start;
    }

    private static TextLine Line(TextItems items, int first, int end)
    {
        float width = 0, solid = 0;
        for (var i = first; i < end; i++)
        {
            width += items[i].Advance;
            if (!items[i].IsBlank)
                solid = width - items[i].Space;
        }

        return new TextLine(first, end, solid);
    }

    private void Add(int first, int end, float width)
    {
        if (Count == _lines.Length)
            Array.Resize(ref _lines, Count * 2);
        _lines[Count++] = new TextLine(first, end, width);
        Widest = MathF.Max(Widest, width);
    }

    private static bool MayBreakAfter(TextItems items, int index)
    {
        int here = items[index].Character, next = items[index + 1].Character;
        if (items[index].IsBlank)
            return !items[index + 1].IsBlank;

        if (here == '-')
            return index > 0 && char.IsLetter((char)Math.Min(items[index - 1].Character, 0xFFFF)) && next != ' ';

        return (HasNoBlanks(here) || HasNoBlanks(next)) && here != ' ' && !NeverFirst.Contains((char)Math.Min(next, 0xFFFF));
    }

    /// <summary>Chinese and Japanese characters.</summary>
    private static bool HasNoBlanks(int character) => character is >= 0x2E80
        and <= 0x9FFF or >= 0xF900 and <= 0xFAFF or >= 0xFF00 and <= 0xFFEF or >= 0x20000 and <= 0x3FFFF;
}
