using System.Globalization;
using SkiaSharp;

namespace Embermoor.Engine;

/// <summary>
/// Named colours in which a narrower set overrides a wider one: a state, its piece, the kit. A colour is written as
/// <c>#RRGGBB</c>, <c>#RRGGBBAA</c>, a name, <c>Mix(one,other,0.4)</c> or <c>Fade(colour,0.3)</c>.
/// </summary>
internal sealed class KitColours(KitColours? wider = null)
{
    private readonly Dictionary<string, string> _written = [];

    public void Set(string name, string colour) => _written[name] = colour;

    public void TakeFrom(KitColours other)
    {
        foreach (var (name, colour) in other._written)
            _written.TryAdd(name, colour);
    }

    /// <summary>Throws an exception that says what is wrong.</summary>
    public SKColor Read(string text) => Read(text.Trim(), 0);

    /// <summary>Several colours with blanks between them.</summary>
    public SKColor[] ReadAll(string text) => Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), Read);

    private SKColor Read(string text, int depth)
    {
        if (depth > 20)
            throw new FormatException($"The colour {text} refers to itself.");

        if (Colour.TryParse(text, out var plain))
        {
            return new SKColor((byte)MathF.Round(plain.R * 255),
                (byte)MathF.Round(plain.G * 255), (byte)MathF.Round(plain.B * 255), (byte)MathF.Round(plain.A * 255));
        }

        if (text.EndsWith(')') && text.IndexOf('(') is var open and > 0)
            return Blend(text[..open], Arguments(text[(open + 1)..^1]), depth);

        for (var set = this; set != null; set = set.Wider)
        {
            if (set._written.TryGetValue(text, out var written))
                // "High" within a state's own "High" means the piece's.
                return (written.Contains(text) && set.Wider != null ? set.Wider : this).Read(written, depth + 1);
        }

        throw new FormatException($"There is no colour {text}.");
    }

    private KitColours? Wider => wider;

    private SKColor Blend(string how, List<string> parts, int depth) => (how, parts.Count) switch
    {
        ("Mix", 3) => Mix(Read(parts[0], depth + 1), Read(parts[1], depth + 1), Number(parts[2])),
        ("Fade", 2) when Read(parts[0], depth + 1) is var c => c.WithAlpha((byte)MathF.Round(c.Alpha * Number(parts[1]))),
        _ => throw new FormatException($"{how} with {parts.Count} values is no colour; there are Mix(one,other,0.4) and Fade(colour,0.3)."),
    };

    private static float Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number)
        ? Math.Clamp(number, 0, 1)
        : throw new FormatException($"{text} is no number from 0 to 1.");

    private static SKColor Mix(SKColor a, SKColor b, float t) =>
        new(Part(a.Red, b.Red, t), Part(a.Green, b.Green, t), Part(a.Blue, b.Blue, t), Part(a.Alpha, b.Alpha, t));

    private static byte Part(byte a, byte b, float t) => (byte)(a + (b - a) * t);

    /// <summary>Splits at commas that are not inside of brackets.</summary>
    private static List<string> Arguments(string text)
    {
        var parts = new List<string>();
        int depth = 0, start = 0;
        for (var i = 0; i <= text.Length; i++)
        {
            if (i == text.Length || (text[i] == ',' && depth == 0))
            {
                parts.Add(text[start..i].Trim());
                start = i + 1;
            }
            else
            {
                depth += text[i] == '(' ? 1 : text[i] == ')' ? -1 : 0;
            }
        }

        return parts;
    }
}
