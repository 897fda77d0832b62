using System.Numerics;

namespace Embermoor.Engine;

/// <summary>How an image that is not full is cut.</summary>
public enum FillMethod
{
    FromLeft,
    FromBelow,

    /// <summary>A wedge that begins at the top and grows clockwise.</summary>
    Round,
}

/// <summary>Shows an icon or a piece of the interface kit in its rectangle; without either, a solid colour.</summary>
public sealed class Image : Graphic
{
    private static readonly Quad[] Quads = new Quad[9];

    public VectorImage? Picture { get; set => Change(ref field, value); }

    /// <summary>The name of a piece of the <see cref="Kit"/>, such as "Panel" or
    /// "Button.Main". Its frame keeps its width at every size.</summary>
    public string? Piece
    {
        get;
        set => Change(ref field, value == null || Kit.Piece(value) != null ? value
            : throw new ArgumentException($"a piece of the kit, not \"{value}\""));
    }

    /// <summary>For icons. Without a picture nothing is shown then.</summary>
    public bool KeepAspect { get; set => Change(ref field, value); }

    /// <summary>How much of it is shown, from 0 to 1.</summary>
    public float Fill { get; set => Change(ref field, value); } = 1;
    public FillMethod FillWay { get; set => Change(ref field, value); }

    /// <summary>Desaturated, for things that are unavailable.</summary>
    public bool Grey { get; set => Change(ref field, value); }

    /// <summary>Cut to the circle or ellipse within its rectangle, such as a portrait in a medallion.</summary>
    public bool Round { get; set => Change(ref field, value); }

    internal override void Emit(ScreenBatch batch, in DrawState paint)
    {
        if (Fill <= 0 || (KeepAspect && Picture == null && Piece == null) || Object.Rectangle is not { } rectangle)
            return;

        var size = rectangle.ShownSize;
        var corner = rectangle.LowerLeft;
        if (size.X <= 0 || size.Y <= 0)
            return;

        var state = State ?? paint.State;
        var image = Piece != null ? Kit.Piece(Piece, state) : Picture;
        if (KeepAspect && image != null)
        {
            var whole = new Vector2(image.Width, image.Height);
            whole *= MathF.Min(size.X / whole.X, size.Y / whole.Y);
            corner += (size - whole) / 2;
            size = whole;
        }

        var sharp = Piece == null ? paint.Sharpness : 1;
        var grey = Grey || (Piece == null && state == PieceState.Disabled);
        var sprite = image?.GetSprite(size.X * sharp, size.Y * sharp, grey) ?? Rendering.White;
        if (Round || (Fill < 1 && FillWay == FillMethod.Round))
            EmitWedge(batch, sprite, corner, size, paint.Alpha);
        else
            EmitQuads(batch, sprite, corner, size, sharp, paint.Alpha);
    }

    private void EmitQuads(ScreenBatch batch, Sprite sprite, Vector2 corner, Vector2 size, float sharp, float alpha)
    {
        var quads = Quads;
        var matrix = batch.Matrix;
        if (sharp != 1)
            batch.Matrix = Matrix3x2.CreateScale(1 / sharp) * matrix;
        corner *= sharp;
        size *= sharp;
        var count = sprite.Cut(quads, corner.X, corner.Y, size.X, size.Y, Colour, Colour);
        for (var i = 0; i < count; i++)
        {
            if (Fill < 1 && !Cut(ref quads[i], FillWay == FillMethod.FromLeft ? corner.X + size.X * Fill : corner.Y + size.Y * Fill))
                continue;

            batch.Add(quads[i], alpha);
        }

        batch.Matrix = matrix;
    }

    /// <summary>Takes away what lies beyond a line; false if nothing is left.</summary>
    private bool Cut(ref Quad quad, float end)
    {
        if (FillWay == FillMethod.FromLeft)
        {
            if (quad.Left >= end)
                return false;

            if (quad.Right > end)
                (quad.U1, quad.Right) = (quad.U0 + (quad.U1 - quad.U0) * (end - quad.Left) / (quad.Right - quad.Left), end);
            return true;
        }

        if (quad.Bottom >= end)
            return false;

        if (quad.Top > end)
            (quad.V0, quad.Top) = (quad.V1 + (quad.V0 - quad.V1) * (end - quad.Bottom) / (quad.Top - quad.Bottom), end);
        return true;
    }

    /// <summary>Pieces of an eighth turn at most, so that each ends on one side of the rectangle.</summary>
    private void EmitWedge(ScreenBatch batch, Sprite sprite, Vector2 corner, Vector2 size, float alpha)
    {
        // The sprite also has what hangs over the rectangle.
        var over = sprite.Overhang;
        corner -= new Vector2(over.Left, over.Bottom);
        size += new Vector2(over.Left + over.Right, over.Bottom + over.Top);
        var centre = new Vector2(0.5f, 0.5f);
        Span<Vector2> corners = [centre, centre, centre, centre];
        var step = Round ? 1 / 32f : 1 / 8f;
        for (var turn = 0f; turn < Fill; turn += step)
        {
            var end = MathF.Min(Fill, turn + step);
            corners[1] = OnRim(end);
            corners[2] = OnRim((turn + end) / 2);
            corners[3] = OnRim(turn);
            batch.AddPiece(sprite, corner, size, corners, Colour, alpha);
        }
    }

    /// <summary>Where a ray from the middle of the unit square leaves it, clockwise from the top.</summary>
    private Vector2 OnRim(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        var way = new Vector2(sin, cos);
        return new Vector2(0.5f, 0.5f) + way * (Round ? 0.5f : 0.5f / MathF.Max(MathF.Abs(sin), MathF.Abs(cos)));
    }
}
