using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// A text on a canvas, or in the world. In the world its size is in metres, and it is aligned around its object's position.
/// </summary>
public sealed class Label : Graphic, IWorldQuads
{
    /// <summary>How large a metre is on the screen where the fight is; glyphs in the world are painted for that.</summary>
    internal const float UnitsPerMetre = 70;

    /// <summary>Smaller text is hard to read.</summary>
    public const float LeastReadableSize = 21;

    private static readonly Colour Unusable = Colour.FromBits(0x8E86A4FF);
    private static readonly ScreenBatch Scratch = new();

    private TextLayout? _layout;
    private bool _isSet;

    /// <summary>The text came as characters and lies in the layout only.</summary>
    private bool _spans;

    public string Text
    {
        get => _spans ? field = Layout.Text : field;
        set
        {
            if (!_spans && field == value)
                return;

            (field, _spans) = (value ?? "", false);
            Changed(resizes: true);
        }
    } = "";

    /// <summary>Takes font, size, look, colours and wrapping from a text style of the kit, and switches <see cref="Fit"/> on.</summary>
    public string Style
    {
        set
        {
            var style = Kit.GetTextStyle(value);
            Font = style.Font == null ? null : Fonts.Find(style.Font);
            (Look, Size, Colour, LowerColour, Wrap, Fit) = (style.Look, style.Size, style.Colour, style.LowerColour, style.Wrap, true);
        }
    }

    /// <summary>None: the kit's font for names and numbers.</summary>
    public Font? Font { get; set => Change(ref field, value, true); }

    /// <summary>The size, or the largest one allowed when <see cref="Fit"/> is set.</summary>
    public float Size { get; set => Change(ref field, value, true); } = 33;
    public AlignX AlignX { get; set => Change(ref field, value); } = AlignX.Centre;
    public AlignY AlignY { get; set => Change(ref field, value); } = AlignY.Middle;
    public bool Wrap { get; set => Change(ref field, value, true); }

    /// <inheritdoc cref="TextLayout.IsTyped"/>
    internal bool IsTyped { get; set => Change(ref field, value, true); }

    /// <summary>Makes the text as small as it must be to lie in its rectangle.</summary>
    public bool Fit { get; set => Change(ref field, value, true); }
    public float SmallestSize { get; set => Change(ref field, value, true); } = LeastReadableSize;

    /// <summary>Extra space between lines and letters, as a share of the size.</summary>
    public float LineSpacing { get; set => Change(ref field, value, true); }
    public float LetterSpacing { get; set => Change(ref field, value, true); }

    /// <summary>The name of a font material: "Default" with outline and shadow, "WithoutOutlineAndShadow", or another of the kit.</summary>
    public string? Look { get; set => Change(ref field, value); }

    /// <summary>When set, letters run from <see cref="Graphic.Colour"/> above to this below.</summary>
    public Colour? LowerColour { get; set => Change(ref field, value); }

    public float PreferredWidth => Settled.PreferredWidth;
    public float PreferredHeight => Settled.PreferredHeight;

    /// <summary>The size in use, after fitting.</summary>
    public float ShownSize => Settled.ShownSize;

    /// <summary>The text leaves its rectangle or the row or column that holds it, or a word is cut in two.</summary>
    public bool Overflows => Object.Rectangle is { } rectangle && Text.Length > 0
        && (rectangle.Width <= 0 || Settled.Overflows || Engine.Layout.LeavesItsGroup(rectangle));

    /// <summary>For texts that change often, such as counters: allocates nothing.</summary>
    public void SetText(ReadOnlySpan<char> text)
    {
        if (!Layout.SetText(text) && _spans)
            return;

        _spans = true;
        Changed(resizes: true);
    }

    /// <summary>Where the line continues after so many characters, from the upper left corner of a text aligned there.</summary>
    public Vector2 PositionAfter(int characters) => Settled.PositionAfter(characters);

    private TextLayout Layout => _layout ??= new TextLayout();

    /// <summary>The layout with all that was set here and the size of the rectangle.</summary>
    private TextLayout Settled
    {
        get
        {
            var layout = Layout;
            if (!_isSet)
            {
                _isSet = true;
                if (!_spans)
                    layout.Text = Text;
                layout.Font = Font ?? Fonts.Head;
                layout.Look = Fonts.Look(Look);
                (layout.Size, layout.SmallestSize, layout.Wrap, layout.Fit) = (Size, SmallestSize, Wrap, Fit);
                (layout.AlignX, layout.AlignY, layout.LineSpacing, layout.LetterSpacing) = (AlignX, AlignY, LineSpacing, LetterSpacing);
                (layout.LowerColour, layout.IsTyped) = (LowerColour, IsTyped);
            }

            if (Object.Rectangle is { } rectangle)
                (layout.Width, layout.Height) = (rectangle.Width, rectangle.Height);
            return layout;
        }
    }

    internal override float? Preferred(int axis) =>
        axis == 1 ? PreferredHeight : Wrap ? null : PreferredWidth;

    internal override bool Yields => Fit;

    internal override void Emit(ScreenBatch batch, in DrawState paint)
    {
        var layout = Settled;
        var unusable = (State ?? paint.State) == PieceState.Disabled;
        layout.Colour = unusable ? Unusable.WithAlpha(Colour.A) : Colour;
        layout.LowerColour = unusable ? null : LowerColour;
        layout.Zoom = paint.Sharpness;
        var quads = layout.Quads;
        if (quads.Length == 0)
            return;

        var matrix = batch.Matrix;
        batch.Matrix = Matrix3x2.CreateTranslation(Object.Rectangle?.LowerLeft ?? FreeCorner(layout)) * matrix;
        batch.Add(quads, paint.Alpha);
        batch.Matrix = matrix;
    }

    QuadPass IWorldQuads.Pass => QuadPass.Over;
    int IWorldQuads.Rank => 1;
    int IWorldQuads.Layer => Object.Layer;
    Transform IWorldQuads.Follows => Transform;

    void IWorldQuads.Emit(QuadBatch quads, in ViewPoint view)
    {
        Scratch.Clear();
        Emit(Scratch, new DrawState(Matrix3x2.Identity) { Zoom = Transform.Scale.Y * UnitsPerMetre });
        quads.Add(Scratch, Transform.World);
    }

    private Vector2 FreeCorner(TextLayout layout) =>
        new(-layout.PreferredWidth * (int)AlignX / 2, -layout.PreferredHeight * (1 - (int)AlignY / 2f));

    private protected override void Changed(bool resizes)
    {
        _isSet = false;
        base.Changed(resizes);
    }

    internal override void ParentChanged()
    {
        base.ParentChanged();
        if (!IsLive)
            return;

        EngineDisabled();
        EngineEnabled();
    }

    private protected override void EngineEnabled()
    {
        base.EngineEnabled();
        if (Object.GetInParents<Canvas>() == null)
            Runtime.Current.Quads.Add(this);
    }

    private protected override void EngineDisabled()
    {
        base.EngineDisabled();
        Runtime.Current.Quads.Remove(this);
    }
}
