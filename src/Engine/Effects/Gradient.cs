namespace Embermoor.Engine;

/// <summary>
/// A colour gradient: <c>#FFFFFF, #FF8800, #FF880000</c>, evenly spaced or with positions: <c>0 #FFFFFF, 0.8 #FF8800, 1 #FF880000</c>.
/// </summary>
public sealed class Gradient
{
    private const int Steps = 32;

    private readonly Colour[] _colours = new Colour[Steps + 1];

    public Gradient(params ReadOnlySpan<(float At, Colour Colour)> stops)
    {
        var next = 0;
        for (var i = 0; i <= Steps; i++)
        {
            var at = i / (float)Steps;
            while (next < stops.Length && stops[next].At <= at)
                next++;
            _colours[i] = next == 0 ? stops[0].Colour
                : next == stops.Length ? stops[^1].Colour
                : Colour.Lerp(
                    stops[next - 1].Colour, stops[next].Colour, (at - stops[next - 1].At) / (stops[next].At - stops[next - 1].At));
        }
    }

    public Colour At(float place) => _colours[(int)(Math.Clamp(place, 0, 1) * Steps + 0.5f)];

    public static Gradient Parse(string text)
    {
        var parts = text.Split(',', StringSplitOptions.TrimEntries);
        var stops = new (float, Colour)[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            var words = parts[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length is not (1 or 2) || !Colour.TryParse(words[^1], out var colour)
                || !ContentValues.TryReadNumbers(words[..^1], out var place))
            {
                throw new FormatException($"a colour like #RRGGBB, with or without a place before it, not \"{parts[i]}\"");
            }

            var even = parts.Length == 1 ? 0 : i / (parts.Length - 1f);
            stops[i] = (place.Length == 1 ? place[0] : even, colour);
        }

        return new Gradient(stops);
    }
}
