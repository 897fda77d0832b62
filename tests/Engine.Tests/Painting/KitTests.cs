using Embermoor.Engine;

namespace Engine.Tests;

public sealed class KitTests
{
    public KitTests() => Kit.Load(Path.Combine(AppContext.BaseDirectory, "content"));

    [Fact]
    public void Every_piece_can_be_painted_in_every_state()
    {
        foreach (var name in Kit.Pieces)
        {
            foreach (var state in Enum.GetValues<PieceState>())
            {
                var piece = Kit.Piece(name, state)!;
                Assert.True(ShowsSomething(piece.GetSprite(piece.Width, piece.Height)), $"{name} {state} is blank");
            }
        }

        Assert.Null(Kit.Piece("No such piece"));
        Assert.NotSame(Kit.Piece("Button.Main"), Kit.Piece("Button.Main", PieceState.Hover));
    }

    private static bool ShowsSomething(Sprite sprite)
    {
        var t = sprite.Texture;
        for (var y = (int)(sprite.V0 * t.Height); y < sprite.V1 * t.Height; y++)
        {
            for (var x = (int)(sprite.U0 * t.Width); x < sprite.U1 * t.Width; x++)
            {
                if (t.Pixels[(y * t.Width + x) * 4 + 3] > 40)
                    return true;
            }
        }

        return false;
    }

    [Fact]
    public void A_wide_button_keeps_its_corners()
    {
        var sprite = Kit.Piece("Button.Main")!.GetSprite(300, 81);
        Assert.Same(sprite, Kit.Piece("Button.Main")!.GetSprite(500, 81));

        var quads = new Quad[9];
        var count = sprite.Cut(quads, 100, 50, 500, 81, Colour.White, Colour.White);

        Assert.Equal(3, count);
        Assert.Equal(100 - sprite.Overhang.Left, quads[0].Left, 0.01);
        Assert.Equal(600 + sprite.Overhang.Right, quads[2].Right, 0.01);
        // One pixel of the texture is one of the picture, but for the middle.
        Assert.All(new[] { quads[0], quads[2] }, q => Assert.Equal(1, (q.U1 - q.U0) * q.Texture.Width / (q.Right - q.Left), 0.01));
        Assert.All(quads[..3], q => Assert.Equal(1, (q.V1 - q.V0) * q.Texture.Height / (q.Top - q.Bottom), 0.01));
    }

    [Theory]
    [InlineData("""<Piece name="A"><Fill colours="Ikn" /></Piece>""", "line 2, <Piece>: There is no colour Ikn.")]
    [InlineData("""<Piece name="A"><Line width="wide" colours="#000000" /></Piece>""", "line 2, <Line>: wide is no number.")]
    [InlineData("""<Piece name="A" shape="Blob" />""", "line 2, <Piece>: shape is one of Plate, Round,")]
    [InlineData("""<Piece name="A" base="B" />""", "line 2, <Piece>: There is no piece B above.")]
    [InlineData("""<Colour name="A" is="Mix(A,A,0.5)" />""", "line 2, <Colour>: The colour")]
    public void A_mistake_in_the_style_names_its_place(string element, string message)
    {
        var error = Assert.ThrowsAny<FormatException>(() => Kit.Load($"<Kit>\n{element}</Kit>", _ => [], _ => null));
        Assert.StartsWith("Kit.xml, " + message, error.Message);
    }
}
