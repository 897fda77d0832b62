using Embermoor.Engine;

namespace Gallery;

/// <summary>One image with every piece of the interface kit in all states, the text looks, and the icons.</summary>
internal sealed class KitSheet
{
    private const float Gap = 60, Caption = 30, Width = 3600;
    private static readonly Colour Cream = Colour.FromBits(0xF8ECD2FF);

    private readonly List<(float X, float Y, Action<float, float> Draw)> _shown = [];
    private QuadPainter _painter = null!;
    private float _x = Gap, _y = Gap, _row;

    public static void Save(string file)
    {
        Rendering.PixelsPerUnit = 2 / 3f;
        var sheet = new KitSheet();
        sheet.AddPieces();
        sheet.AddTexts();
        sheet.AddIcons();
        PngFile.SavePng(sheet.Paint(), file);
    }

    private void AddPieces()
    {
        foreach (var name in Kit.Pieces)
        {
            foreach (var state in Enum.GetValues<PieceState>())
            {
                var piece = Kit.Piece(name, state)!;
                if (state == PieceState.Normal || piece != Kit.Piece(name))
                    Add(piece, piece.Width, piece.Height, state == PieceState.Normal ? name : $"{name} {state}");
            }
        }
    }

    private void AddTexts()
    {
        NextRow();
        foreach (var look in Fonts.Looks)
        {
            foreach (var (
                font, size) in new[] { (Fonts.Head, 84f), (Fonts.Head, 42f), (Fonts.Head, 33f), (Fonts.Body, 27f), (Fonts.Body, 22.5f) })
            {
                var text = new TextLayout
                {
                    Text = "Level 15 <sprite name=Gold> 1 240 Жå",
                    Font = font,
                    Size = size,
                    Look = look,
                    Colour = Cream
                };
                if (size == 84)
                    text.LowerColour = Colour.FromBits(0xFFC96AFF);
                Add(text.PreferredWidth, text.PreferredHeight,
                    $"{look.Name} {font.Name} {size}", (x, y) => _painter.Draw(text.Quads, x, y));
            }
        }
    }

    private void AddIcons()
    {
        NextRow();
        foreach (var file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "content", "Icons")).Order())
        {
            Add(new SvgImage(Path.GetFileNameWithoutExtension(file), File.ReadAllBytes(file)),
                96, 96, Path.GetFileNameWithoutExtension(file));
        }
    }

    private void Add(VectorImage image, float width, float height, string caption) => Add(width, height, caption, (x, y) =>
    {
        Span<Quad> quads = new Quad[9];
        var count = image.GetSprite(width, height).Cut(quads, x, y, width, height, Colour.White, Colour.White);
        _painter.Draw(quads[..count]);
    });

    private void Add(float width, float height, string caption, Action<float, float> draw)
    {
        var title = new TextLayout
        {
            Text = caption,
            Font = Fonts.Body,
            Size = 19.5f,
            Look = Fonts.Look("WithoutOutlineAndShadow"),
            Colour = Cream
        };
        var space = MathF.Max(width, title.PreferredWidth);
        if (_x + space + Gap > Width)
            NextRow();
        _shown.Add((_x, _y + height, draw));
        _shown.Add((_x, _y + height + Caption, (x, y) => _painter.Draw(title.Quads, x, y - 6)));
        _x += space + Gap;
        _row = MathF.Max(_row, height + Caption);
    }

    private void NextRow() => (_x, _y, _row) = (Gap, _y + _row + Gap, 0);

    private Texture Paint()
    {
        NextRow();
        var scale = Rendering.PixelsPerUnit;
        _painter = new QuadPainter((int)(Width * scale), (int)(_y * scale), Colour.FromBits(0x4A4658FF));
        var height = _painter.Texture.Height / scale;
        foreach (var (x, y, draw) in _shown)
            draw(Rendering.SnapToPixel(x), Rendering.SnapToPixel(height - y));
        return _painter.Texture;
    }
}
