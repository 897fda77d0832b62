using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Embermoor.Engine;

/// <summary>Reads the style file of the interface: colours, pieces, fonts and the looks of text.</summary>
internal sealed class KitReader
{
    private readonly string _file;
    private readonly KitColours _colours = new();
    public Dictionary<string, KitDescription> Pieces { get; } = [];
    public List<FontDescription> Fonts { get; } = [];
    public List<TextLook> Looks { get; } = [];
    public Dictionary<string, Colour> Colours { get; } = [];
    public Dictionary<string, TextStyle> TextStyles { get; } = [];

    /// <summary>The images that can be shown inline in a text, in their fixed order.</summary>
    public List<(string Name, string Picture)> TextSprites { get; } = [];

    public KitReader(string file, string text)
    {
        _file = file;
        var root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
        foreach (var element in root.Elements())
            Checked(element, () => Read(element));
    }

    public Colour ReadColour(string text)
    {
        var colour = _colours.Read(text);
        return new Colour(colour.Red / 255f, colour.Green / 255f, colour.Blue / 255f, colour.Alpha / 255f);
    }

    private void Read(XElement element)
    {
        var name = Text(element, "name") ?? throw new FormatException("A name is missing.");
        switch (element.Name.LocalName)
        {
            case "Colour":
                _colours.Set(name, Text(element, "is") ?? "");
                Colours[name] = ReadColour(name);
                break;
            case "Piece":
                ReadPiece(element, name);
                break;
            case "Font":
                Fonts.Add(new FontDescription(name, Text(element, "file") ?? "", Number(element, "spacing"), Text(element, "bold"),
                    (Text(element, "fallbacks") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)));
                break;
            case "Look":
                Looks.Add(new TextLook(name, Number(element, "outline"), Number(element, "drop"), Number(element, "blur"),
                    ReadColour(Text(element, "colour") ?? "#000000")));
                break;
            case "TextStyle":
                TextStyles[name] = new TextStyle(Text(element, "font"), Text(element, "look"), Number(element, "size"),
                    ReadColour(Text(element, "colour") ?? "#FFFFFF"), Text(element, "lowerColour") is { } lower ? ReadColour(lower) : null,
                    Text(element, "wrap") == "true");
                break;
            case "TextSprite":
                TextSprites.Add((name, Text(element, "picture") ?? name));
                break;
            default:
                throw new FormatException("Expected Colour, Piece, Font, Look, TextStyle or TextSprite.");
        }
    }

    private void ReadPiece(XElement element, string name)
    {
        var piece = new KitDescription(_colours) { IsAbstract = Text(element, "abstract") == "true" };
        foreach (var colour in element.Attributes())
        {
            if (char.IsUpper(colour.Name.LocalName[0]))
                piece.Colours.Set(colour.Name.LocalName, colour.Value);
        }

        if (Text(element, "base") is { } other)
            piece.BuildOn(Pieces.GetValueOrDefault(other) ?? throw new FormatException($"There is no piece {other} above."));
        piece.IsEarly |= Text(element, "early") == "true";
        piece.Shape = Choice(element, "shape", piece.Shape);
        piece.Notch = Number(element, "notch", piece.Notch);
        piece.Border = Number(element, "border", piece.Border);
        if (Text(element, "size") is { } size)
            (piece.Width, piece.Height) = (Insets(size)[0].Units, Insets(size)[1].Units);

        foreach (var child in element.Elements())
            Checked(child, () => ReadPart(child, piece));
        if (!Pieces.TryAdd(name, piece))
            throw new FormatException($"There are two pieces {name}.");

        if (!piece.IsAbstract)
        {
            foreach (var state in piece.States.Append("Normal"))
            {
                foreach (var layer in piece.Layers.Where(l => l.IsIn(state)))
                    piece.ColoursIn(state).ReadAll(layer.Colours);
            }
        }
    }

    private void ReadPart(XElement element, KitDescription piece)
    {
        switch (element.Name.LocalName)
        {
            case "State":
                var colours = piece.State(Choice(element, "name", PieceState.Normal).ToString());
                foreach (var colour in element.Attributes().Where(a => char.IsUpper(a.Name.LocalName[0])))
                    colours.Set(colour.Name.LocalName, colour.Value);
                break;
            case "Fill" or "Line":
                piece.Layers.Add(Layer(element, piece, element.Name.LocalName == "Line"));
                break;
            case "Rivets":
                piece.Layers.Add(Rivets(element, line: 7.5f, "Ink"));
                piece.Layers.Add(Rivets(element, line: 0, "Gilt Bronze"));
                break;
            default:
                throw new FormatException("Expected State, Fill, Line or Rivets.");
        }
    }

    private static KitLayer Layer(XElement element, KitDescription piece, bool line)
    {
        return new KitLayer
        {
            IsLine = line,
            LineWidth = line ? Number(element, "width", 3) : 0,
            Shape = Choice(element, "shape", piece.Shape),
            Notch = Number(element, "notch", piece.Notch),
            Inset = Insets(Text(element, "inset") ?? "0"),
            Drop = Number(element, "drop"),
            Blur = Number(element, "blur"),
            Colours = Text(element, "colours") ?? throw new FormatException("Its colours are missing."),
            Direction = Choice(element, "way", GradientDirection.Down),
            Inside = Text(element, "inside") == "true",
            OnlyIn = State(element, "in"),
            NotIn = State(element, "notIn"),
        };
    }

    private enum RivetPlace { Corners, Sides, Ends, Middle }

    private static KitLayer Rivets(XElement element, float line, string colours)
    {
        var inset = Number(element, "inset");
        KitInset near = new(inset, 0), middle = new(0, 0.5f), far = new(-inset, 1);
        return new KitLayer
        {
            IsLine = line > 0,
            LineWidth = line,
            Shape = KitShape.Diamond,
            Size = Number(element, "size", 18),
            Colours = colours,
            OnlyIn = State(element, "in"),
            NotIn = State(element, "notIn"),
            Positions = Choice(element, "at", RivetPlace.Corners) switch
            {
                RivetPlace.Corners => [(near, near), (far, near), (near, far), (far, far)],
                RivetPlace.Sides => [(near, middle), (far, middle), (middle, near), (middle, far)],
                RivetPlace.Ends => [(near, middle), (far, middle)],
                _ => [(middle, middle)],
            },
        };
    }

    private void Checked(XElement element, Action read)
    {
        try
        {
            read();
        }
        catch (FormatException mistake) when (mistake is not KitException)
        {
            throw new KitException($"{_file}, line {((IXmlLineInfo)element).LineNumber}, <{element.Name.LocalName}>: {mistake.Message}");
        }
    }

    private sealed class KitException(string message) : FormatException(message);

    private static string? Text(XElement element, string name) => element.Attribute(name)?.Value;

    private static string? State(XElement element, string name) =>
        Text(element, name) == null ? null : Choice(element, name, PieceState.Normal).ToString();

    private static float Number(XElement element, string name, float otherwise = 0) =>
        Text(element, name) is { } text ? Number(text) : otherwise;

    private static float Number(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
        ? number
        : throw new FormatException($"{text} is no number.");

    private static T Choice<T>(XElement element, string name, T otherwise) where T : struct, Enum =>
        Text(element, name) is not { } text ? otherwise
        : Enum.TryParse<T>(text, out var value) ? value
        : throw new FormatException($"{name} is one of {string.Join(", ", Enum.GetNames<T>())}, not {text}.");

    /// <summary>One number for all sides, two for left and right and for top and bottom, or four: left, top, right, bottom.</summary>
    private static KitInset[] Insets(string text)
    {
        var sides = Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries),
            side => side.EndsWith('%') ? new KitInset(0, Number(side[..^1]) / 100) : new KitInset(Number(side), 0));
        return sides.Length switch
        {
            1 => [sides[0], sides[0], sides[0], sides[0]],
            2 => [sides[0], sides[1], sides[0], sides[1]],
            4 => sides,
            _ => throw new FormatException($"\"{text}\" should be one, two or four numbers."),
        };
    }
}
