namespace Embermoor.Engine;

/// <summary>The interface kit: panels, buttons, slots, bars and all else that is painted from the style file <c>Interface/Kit.xml</c>.</summary>
public static class Kit
{
    private static readonly Dictionary<(string, PieceState), Picture> Painted = [];
    private static KitReader? _style;

    internal static KitReader Style => _style ?? throw new InvalidOperationException("The interface kit has not been read yet.");

    /// <summary>The names of all pieces, in the order of the file.</summary>
    public static IEnumerable<string> Pieces => Style.Pieces.Where(piece => !piece.Value.IsAbstract).Select(piece => piece.Key);

    /// <summary>Reads the style file, its fonts and the pictures for texts from a content folder.</summary>
    public static void Load(string folder)
    {
        Load(File.ReadAllText(Path.Combine(folder, "Interface", "Kit.xml")),
            font => File.ReadAllBytes(Path.Combine(folder, "Fonts", font)),
            picture => Path.Combine(folder, "Icons", picture + ".svg") is var file && File.Exists(file) ? new SvgPicture(picture, File.ReadAllBytes(file)) : null);
    }

    /// <summary>Throws a sentence that names file, line and element when something is wrong in the style.</summary>
    public static void Load(string style, Func<string, byte[]> font, Func<string, Picture?> picture)
    {
        _style = new KitReader("Kit.xml", style);
        Painted.Clear();
        Fonts.Take(_style, font, picture);
    }

    /// <summary>Null when the kit has no piece of that name.</summary>
    public static Picture? Piece(string name, PieceState state = PieceState.Normal)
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
