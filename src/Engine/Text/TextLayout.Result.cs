using System.Numerics;

namespace Embermoor.Engine;

public sealed partial class TextLayout
{
    private const float LineHeight = 1.32f;

    /// <summary>Half the height of capitals: they stand in the middle of their line.</summary>
    private const float HalfCapital = 0.357f;

    /// <summary>Longer texts are not balanced into lines of equal length.</summary>
    private const int MostEvenLines = 4;

    private Quad[] _quads = new Quad[32];
    private int _quadCount, _generation;
    private float _shownSize, _preferredWidth, _preferredHeight;

    /// <summary>Everything there is to draw, undermost first.</summary>
    public ReadOnlySpan<Quad> Quads
    {
        get
        {
            if (Settle(Stage.Ready) || _generation != Rendering.Generation || (_items.HasImages && PictureWasRepainted()))
                Place();
            return _quads.AsSpan(0, _quadCount);
        }
    }

    /// <summary>The size in use, after fitting.</summary>
    public float ShownSize { get { Settle(Stage.Place); return _shownSize; } }

    /// <summary>Width of the text at its full size if no line is broken.</summary>
    public float PreferredWidth { get { Settle(Stage.Place); return _preferredWidth; } }

    /// <summary>Height of the text at its full size in a box of this width.</summary>
    public float PreferredHeight { get { Settle(Stage.Place); return _preferredHeight; } }

    public int LineCount { get { Settle(Stage.Place); return _lines.Count; } }

    /// <summary>The letters reach out of the box, or a word had to be cut in two. The air above and below a line doesn't count.</summary>
    public bool Overflows
    {
        get
        {
            Settle(Stage.Place);
            return _items.Count > 0 && (_lines.CutWord
                || (Width > 0 && _lines.Widest * _shownSize > Width + 1)
                || (Height > 0 && HeightAt(_shownSize) - (LineHeight - 1) * _shownSize > Height + 1));
        }
    }

    /// <summary>The middle of the line after so many characters, from the upper left corner of a text aligned there.</summary>
    internal Vector2 PositionAfter(int characters)
    {
        Settle(Stage.Place);
        var (line, x) = (0, 0f);
        while (line + 1 < _lines.Count && _lines[line + 1].First <= characters)
            line++;
        for (var i = _lines[line].First; i < Math.Min(characters, _items.Count); i++)
            x += _items[i].Advance;
        return new Vector2(x, -LineHeight / 2 - line * (LineHeight + LineSpacing)) * _shownSize;
    }

    /// <summary>Works up to a stage; true if the quads are then out of date.</summary>
    private bool Settle(Stage stage)
    {
        if (_next == Stage.Read)
        {
            _items.Read(_text.AsSpan(0, _length), Font, LetterSpacing);
            _next = Stage.Break;
        }

        if (_next == Stage.Break)
        {
            Break();
            _next = Stage.Place;
        }

        if (stage == Stage.Ready && _next == Stage.Place)
        {
            _next = Stage.Ready;
            return true;
        }

        return false;
    }

    private void Break()
    {
        _lines.Break(_items, float.PositiveInfinity);
        _preferredWidth = _lines.Widest * Size;
        _shownSize = Size;
        var wraps = Wrap && Width > 0;
        if (wraps && _preferredWidth > Width)
            BreakAt(Size);
        _preferredHeight = HeightAt(Size);
        if (Fit && !FitsAt(Size))
            Shrink(wraps);
        if (wraps && AlignX == AlignX.Centre && _lines.Count is > 1 and <= MostEvenLines && !_lines.CutWord)
            MakeEven();
        if (wraps && !IsTyped)
            _lines.JoinLoneWords(_items);
    }

    private void Shrink(bool wraps)
    {
        if (!wraps)
        {
            var across = Width > 0 ? Width / MathF.Max(_lines.Widest, 0.001f) : Size;
            var down = Height > 0 ? Height / HeightAt(1) : Size;
            _shownSize = MathF.Min(Size, MathF.Max(SmallestSize, MathF.Min(across, down)));
            return;
        }
        // Between a size that is surely too large and one that is taken anyway, in steps of half a unit.
        int low = (int)(SmallestSize * 2), high = (int)MathF.Ceiling(Size * 2);
        while (high - low > 1)
        {
            var middle = (low + high) / 2;
            BreakAt(middle / 2f);
            if (FitsAt(middle / 2f))
                low = middle;
            else
                high = middle;
        }

        _shownSize = MathF.Min(Size, low / 2f);
        BreakAt(_shownSize);
    }

    /// <summary>Finds the narrowest box that needs no further line.</summary>
    private void MakeEven()
    {
        var count = _lines.Count;
        float low = _lines.Widest / 2, high = _lines.Widest + 0.001f;
        for (var step = 0; step < 6; step++)
        {
            var middle = (low + high) / 2;
            _lines.Break(_items, middle);
            if (_lines.Count > count || _lines.CutWord)
                low = middle;
            else
                high = middle;
        }

        _lines.Break(_items, high);
    }

    /// <summary>A hair of tolerance, so that a box made from the preferred width holds the text.</summary>
    private void BreakAt(float size) => _lines.Break(_items, (Width + 0.01f) / size);

    private float HeightAt(float size) => size * (LineHeight + (_lines.Count - 1) * (LineHeight + LineSpacing));

    private bool FitsAt(float size) =>
        !_lines.CutWord && (Width <= 0 || _lines.Widest * size <= Width + 0.01f) && (Height <= 0 || HeightAt(size) <= Height + 0.01f);

    private bool PictureWasRepainted()
    {
        for (var i = 0; i < _items.Count; i++)
        {
            if (_items[i].Image is { } image && !ReferenceEquals(Shown(image), _items[i].Shown))
                return true;
        }

        return false;
    }

    private Sprite Shown(VectorImage image)
    {
        var height = _shownSize * TextItems.ImageSize;
        return image.GetSprite(height * image.Width / image.Height, height);
    }
}
