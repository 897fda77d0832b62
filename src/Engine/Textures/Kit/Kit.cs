namespace Embermoor.Engine;

/// <summary>The interface kit: panels, buttons, slots, bars and all else that is
/// painted from the style file <c>Interface/Kit.xml</c>.</summary>
public static class Kit
{
    private static readonly Dictionary<(string, PieceState), VectorImage> Painted = [];
    private static KitReader? _style;

    /// <summary>Read when first needed, unless a host has loaded another one before.</summary>
    private static KitReader Style
    {
        get
        {
            if (_style == null)
                Load(Path.Combine(AppContext.BaseDirectory, "content"));
            return _style!;
        }
    }

    /// <summary>The names of all pieces, in the order of the file.</summary>
    public static IEnumerable<string> Pieces => Style.Pieces.Where(piece => !piece.Value.IsAbstract).Select(piece => piece.Key);

    /// <summary>Reads the style file, its fonts and the inline images for texts from a content folder.</summary>
    public static void Load(string folder)
    {
        Load(File.ReadAllText(Path.Combine(folder, "Interface", "Kit.xml")),
            font => File.ReadAllBytes(Path.Combine(folder, "Fonts", font)),
            picture => Path.Combine(folder, "Icons", picture + ".svg") is var file && File.Exists(file)
                ? new SvgImage(picture, File.ReadAllBytes(file))
                : null);
    }

    /// <summary>Throws an exception that names file, line and element when the style has an error.</summary>
    public static void Load(string style, Func<string, byte[]> font, Func<string, VectorImage?> image)
    {
        _style = new KitReader("Kit.xml", style);
        Painted.Clear();
        Fonts.Take(_style, font, image);
    }

    /// <summary>Begins to paint the large pieces in the background.</summary>
    internal static void Prepare()
    {
        foreach (var (name, description) in Style.Pieces)
        {
            if (description is { IsEarly: true, IsAbstract: false })
            {
                foreach (var state in Enum.GetValues<PieceState>())
                    Piece(name, state)!.Prepare(description.Width, description.Height);
            }
        }
    }

    internal static void EnsureLoaded() => _ = Style;

    /// <summary>A colour by its name, or a formula such as <c>Fade(Ink,0.5)</c>.</summary>
    /// <exception cref="FormatException">There is no such colour.</exception>
    public static Colour GetColour(string name) => TryGetColour(name, out var colour) ? colour : Style.ReadColour(name);

    internal static bool TryGetColour(ReadOnlySpan<char> name, out Colour colour) =>
        Style.Colours.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out colour);

    /// <exception cref="FormatException">There is no such style.</exception>
    internal static TextStyle GetTextStyle(string name) => Style.TextStyles.GetValueOrDefault(name)
        ?? throw new FormatException($"one of the text styles {string.Join(", ", Style.TextStyles.Keys)}, not \"{name}\"");

    /// <summary>Null when the kit has no piece of that name.</summary>
    public static VectorImage? Piece(string name, PieceState state = PieceState.Normal)
    {
        if (Painted.TryGetValue((name, state), out var known))
            return known;

        if (!Style.Pieces.TryGetValue(name, out var description) || description.IsAbstract)
            return null;

        var piece = state != PieceState.Normal && !description.States.Contains(state.ToString())
            ? Piece(name)!
            : new KitPiece(name, description, state.ToString());
        return Painted[(name, state)] = piece;
    }
}
