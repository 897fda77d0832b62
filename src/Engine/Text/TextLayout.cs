namespace Embermoor.Engine;

/// <summary>
/// Lays a text out in a box of screen units and caches the result until a property changes. Quads are relative to the box's lower left
/// corner.
/// </summary>
public sealed partial class TextLayout
{
    private enum Stage { Read, Break, Place, Ready }

    private readonly TextItems _items = new();
    private readonly TextLines _lines = new();
    private char[] _text = new char[16];
    private int _length;
    private string? _string = "";
    private Stage _next = Stage.Read;

    public TextLayout()
    {
        Font = Fonts.Head;
        Look = Fonts.Look(null);
    }

    public Font Font { get; set => Change(ref field, value, Stage.Read); }

    /// <summary>The size, or the largest one allowed when the text is fitted to its box.</summary>
    public float Size { get; set => Change(ref field, value, Stage.Break); } = 33;

    /// <summary>The box. 0: as large as the text.</summary>
    public float Width { get; set => Change(ref field, value, Stage.Break); }
    public float Height { get; set => Change(ref field, value, Fit ? Stage.Break : Stage.Place); }

    /// <summary>Breaks lines at the width of the box.</summary>
    public bool Wrap { get; set => Change(ref field, value, Stage.Break); }

    /// <summary>Somebody is writing the text: no word moves to another line to keep the last one company.</summary>
    public bool IsTyped { get; set => Change(ref field, value, Stage.Break); }

    /// <summary>Takes the largest size up to <see cref="Size"/> at which all of the text is in the box.</summary>
    public bool Fit { get; set => Change(ref field, value, Stage.Break); }

    /// <summary>Fitting makes nothing smaller than this.</summary>
    public float SmallestSize { get; set => Change(ref field, value, Stage.Break); } = 12;

    /// <summary>Centred lines are also broken so that they are about equally long.</summary>
    public AlignX AlignX { get; set => Change(ref field, value, Stage.Break); }
    public AlignY AlignY { get; set => Change(ref field, value, Stage.Place); }

    /// <summary>Extra space between lines and letters, as a share of the size.</summary>
    public float LineSpacing { get; set => Change(ref field, value, Stage.Break); }
    public float LetterSpacing { get; set => Change(ref field, value, Stage.Read); }

    public TextLook Look { get; set => Change(ref field, value, Stage.Place); }
    public Colour Colour { get; set => Change(ref field, value, Stage.Place); } = Colour.White;

    /// <summary>When set, letters run from <see cref="Colour"/> above to this below.</summary>
    public Colour? LowerColour { get; set => Change(ref field, value, Stage.Place); }

    /// <summary>How much larger than laid out the text is shown, so that its glyphs are
    /// painted sharp. Leave it alone during a tween.</summary>
    public float Zoom { get; set => Change(ref field, value, Stage.Place); } = 1;

    public string Text
    {
        get => _string ??= new string(_text, 0, _length);
        set
        {
            if (ReferenceEquals(_string, value))
                return;

            SetText(value);
            _string = value ?? "";
        }
    }

    /// <summary>For texts that change often: nothing is allocated. False when it is the same.</summary>
    public bool SetText(ReadOnlySpan<char> text)
    {
        if (text.SequenceEqual(_text.AsSpan(0, _length)))
            return false;

        if (text.Length > _text.Length)
            _text = new char[Math.Max(text.Length, _text.Length * 2)];
        text.CopyTo(_text);
        (_length, _string, _next) = (text.Length, null, Stage.Read);
        return true;
    }

    private void Change<T>(ref T field, T value, Stage stage)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        if (stage < _next)
            _next = stage;
    }
}
