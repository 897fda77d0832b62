/*
 * Turns the text of one cell into a value of a simple type and back again. Each converter claims
 * its types through CanConvert, and Convert and ToText count on that check having been made. Text
 * that doesn't fit ends in a throw built by BadCell.Expected from the expected form and the raw
 * text. None of the converters keeps state.
 */
using System.Globalization;

namespace Workbook.Cells;

/// <summary>1 is true, any other number false.</summary>
public sealed class BoolConverter : IValueConverter
{
    public bool CanConvert(Type type) => type == typeof(bool);

    /// <summary>
    /// Normalize comes first, so "1,0" becomes 1.0 and equals 1, while an empty text or one that is
    /// no number is refused.
    /// </summary>
    public object Convert(string text, Type type) =>
        decimal.TryParse(DigitsConverter.Normalize(text), NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number == 1
            : throw BadCell.Expected("1 for yes or 0 for no", text);

    public string ToText(object value, Type type) => (bool)value ? "1" : "0";
}

/// <summary>Numbers with a point or a comma, and with any spaces: "1 000,5".</summary>
public sealed class DigitsConverter : IValueConverter
{
    /// <summary>
    /// An enum reports the type code of its underlying integer, so it has to be ruled out first.
    /// </summary>
    public bool CanConvert(Type type) => !type.IsEnum && Type.GetTypeCode(type) is >= TypeCode.SByte and <= TypeCode.Decimal;

    public object Convert(string text, Type type)
    {
        var expected = Type.GetTypeCode(type) >= TypeCode.Single ? "a number" : "a whole number";
        try
        {
            var number = System.Convert.ChangeType(Normalize(text), type, CultureInfo.InvariantCulture);
            // Parsing "NaN" or "1e999" as a double doesn't fail but gives NaN or infinity, which
            // must not get through as a number.
            if (double.IsFinite(System.Convert.ToDouble(number, CultureInfo.InvariantCulture)))
                return number;
        }
        catch (OverflowException)
        {
            // For an int, "3000000000" is answered with "a whole number from -2147483648 to
            // 2147483647".
            expected += string.Create(CultureInfo.InvariantCulture, $" from {Limit("MinValue")} to {Limit("MaxValue")}");
        }
        catch (FormatException)
        {
            // Reported below, in the designer's words.
        }

        throw BadCell.Expected(expected, text);

        object? Limit(string name) => type.GetField(name)!.GetValue(null);
    }

    /// <summary>The shortest text that gives exactly this number again.</summary>
    public string ToText(object value, Type type) => System.Convert.ToString(value, CultureInfo.InvariantCulture)!;

    /// <summary>
    /// A comma is a decimal mark and never groups thousands: "1,000" becomes 1.000, which is one.
    /// </summary>
    internal static string Normalize(string text) => text.Replace(',', '.').Replace(" ", "");
}

/// <summary>A member's exact name, never its number.</summary>
public sealed class EnumConverter : IValueConverter
{
    public bool CanConvert(Type type) => type.IsEnum;

    /// <summary>
    /// Enum.Parse alone would also take a number, or merge "A, B" with the values 1 and 2 into 3.
    /// So each part must be a defined name, and a comma needs a flags enum.
    /// </summary>
    public object Convert(string text, Type type) => text.Split(',').All(name => Enum.IsDefined(type, name.Trim()))
        && (!text.Contains(',') || type.IsDefined(typeof(FlagsAttribute), inherit: false))
            ? Enum.Parse(type, text)
            : throw BadCell.Expected($"one of {string.Join(", ", Enum.GetNames(type))}", text);

    public string ToText(object value, Type type) => value.ToString()!;
}

/// <summary>Texts as they are written, and times as "04:00:00".</summary>
public sealed class DefaultTypeConverter : IValueConverter
{
    public bool CanConvert(Type type) => type == typeof(string) || type == typeof(TimeSpan);

    public object Convert(string text, Type type)
    {
        if (type == typeof(string))
            return text;

        // A bare "4" would be taken for four days.
        return text.Contains(':') && TimeSpan.TryParse(text, CultureInfo.InvariantCulture, out var time)
            ? time
            : throw BadCell.Expected("a time like 04:00:00", text);
    }

    public string ToText(object value, Type type) => value.ToString()!;
}
