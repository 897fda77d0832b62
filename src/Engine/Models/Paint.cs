using System.Globalization;

namespace Embermoor.Engine;

/// <summary>
/// The colour of a shape: <c>#DCE0EA</c>, or the name of a colour in the mesh's palette. A number behind it makes it lighter or
/// darker: <c>coat 0.85</c>.
/// </summary>
public readonly record struct Paint(string Name, float Value = 1)
{
    public static Paint Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var value = 1f;
        if (words.Length is 1 or 2 && (words[0][0] != '#' || Colour.TryParse(words[0], out _))
            && (words.Length == 1 || float.TryParse(words[1], NumberStyles.Float, CultureInfo.InvariantCulture, out value)))
        {
            return new Paint(words[0], value);
        }

        throw new FormatException($"a colour like #DCE0EA or a name from the palette, then perhaps a brightness, not \"{text}\"");
    }

    public static implicit operator Paint(string text) => Parse(text);
}
