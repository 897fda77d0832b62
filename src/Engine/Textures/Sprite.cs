namespace Embermoor.Engine;

/// <summary>A measure for each side of a rectangle, in screen units.</summary>
public readonly record struct Edges(float Left, float Bottom, float Right, float Top)
{
    public Edges(float all) : this(all, all, all, all) { }
}

/// <summary>An immutable region of a texture, ready to be drawn. A repainted image gets a new sprite.</summary>
public sealed class Sprite(
    Texture texture, float u0, float v0, float u1, float v1, float width, float height, Edges borders = default, Edges overhang = default)
{
    public Texture Texture { get; } = texture;

    /// <summary>Left side and top of the part; <see cref="U1"/> and <see cref="V1"/> are right side and bottom.</summary>
    public float U0 { get; } = u0;
    public float V0 { get; } = v0;
    public float U1 { get; } = u1;
    public float V1 { get; } = v1;

    /// <summary>Size of the whole part in screen units, <see cref="Overhang"/> included.</summary>
    public float Width { get; } = width;
    public float Height { get; } = height;

    /// <summary>The nine-slice borders, which keep their size when the rest is stretched.</summary>
    public Edges Borders { get; } = borders;

    /// <summary>How far shadow, glow and frame reach beyond the rectangle that shows the sprite.</summary>
    public Edges Overhang { get; } = overhang;

    /// <summary>Writes the one to nine quads that draw it in a rectangle, and returns their number.</summary>
    public int Cut(Span<Quad> quads, float left, float bottom, float width, float height, Colour top, Colour below)
    {
        left -= Overhang.Left;
        bottom -= Overhang.Bottom;
        width += Overhang.Left + Overhang.Right;
        height += Overhang.Bottom + Overhang.Top;

        Span<float> xs = stackalloc float[4], us = stackalloc float[4], ys = stackalloc float[4], vs = stackalloc float[4];
        var columns = Bands(xs, us, left, width, Width, Borders.Left, Borders.Right, U0, U1);
        var rows = Bands(ys, vs, bottom, height, Height, Borders.Bottom, Borders.Top, V1, V0);
        var count = 0;
        for (var row = 0; row < rows; row++)
        {
            var lower = Colour.Lerp(below, top, (ys[row] - bottom) / height);
            var upper = Colour.Lerp(below, top, (ys[row + 1] - bottom) / height);
            for (var column = 0; column < columns; column++)
            {
                quads[count++] = new Quad
                {
                    Texture = Texture,
                    Left = xs[column],
                    Right = xs[column + 1],
                    Bottom = ys[row],
                    Top = ys[row + 1],
                    U0 = us[column],
                    U1 = us[column + 1],
                    V0 = vs[row + 1],
                    V1 = vs[row],
                    TopColour = upper,
                    BottomColour = lower,
                };
            }
        }

        return count;
    }

    /// <summary>Cuts one axis into the parts before, between and after the borders.</summary>
    private static int Bands(
        Span<float> places, Span<float> texture, float start, float length, float native, float first, float last, float from, float to)
    {
        places[0] = start;
        texture[0] = from;
        if (first + last <= 0)
        {
            places[1] = start + length;
            texture[1] = to;
            return 1;
        }

        var squeeze = Math.Min(1, length / (first + last));
        places[1] = start + first * squeeze;
        places[2] = start + length - last * squeeze;
        places[3] = start + length;
        texture[1] = from + (to - from) * first / native;
        texture[2] = to - (to - from) * last / native;
        texture[3] = to;
        return 3;
    }
}
