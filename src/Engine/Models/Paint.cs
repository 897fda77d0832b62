using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Embermoor.Engine;

/// <summary>
/// The colour of a shape: <c>#DCE0EA</c>, or the name of a colour in the mesh's palette. A number behind it makes it lighter or
/// darker: <c>coat 0.85</c>.
/// </summary>
public readonly record struct Paint(string Name, float Value = 1) : IParsable<Paint>
{
    public static Paint Parse(string text, IFormatProvider? provider) =>
        TryParse(text, provider, out var paint) ? paint
            : throw new FormatException($"'{text}' is no colour: expected #RRGGBB or a name from the palette, then perhaps a brightness");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, out Paint paint)
    {
        paint = default;
        var words = (text ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var value = 1f;
        if (words.Length is not (1 or 2) || words[0][0] == '#' && !Colour.TryParse(words[0], out _))
            return false;
        if (words.Length == 2 && !float.TryParse(words[1], NumberStyles.Float, CultureInfo.InvariantCulture, out value))
            return false;

        paint = new Paint(words[0], value);
        return true;
    }

    public static implicit operator Paint(string text) => Parse(text, CultureInfo.InvariantCulture);
}
