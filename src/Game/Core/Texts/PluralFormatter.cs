using System.Globalization;

namespace Embermoor.Core.Texts;

/// <summary>
/// Writes a count with the form of the word that fits it: "{0:mark|marks}" gives "1 mark" or "5 marks".
/// Three forms are Russian: those after 1, after 2 and after 5. Other numbers have two decimals at most. Thousands stand apart: "15 000".
/// </summary>
public sealed class PluralFormatter : IFormatProvider, ICustomFormatter
{
    public static readonly PluralFormatter Instance = new();

    /// <summary>
    /// How every number that a player reads is written. Only formats with groups show them, such as "N0" and "#,0.##". The decimal mark is
    /// that of the current language.
    /// </summary>
    public static readonly NumberFormatInfo Numbers = new() { NumberGroupSeparator = "\u00A0" };

    public static void SetDecimalMark(string mark) => Numbers.NumberDecimalSeparator = mark;

    public object? GetFormat(Type? formatType) => formatType == typeof(ICustomFormatter) ? this : null;

    public string Format(string? format, object? arg, IFormatProvider? formatProvider)
    {
        if (format?.Contains('|') != true)
        {
            return arg switch
            {
                int or long or float or double when string.IsNullOrEmpty(format) => ((IFormattable)arg).ToString("#,0.##", Numbers),
                IFormattable value => value.ToString(format, Numbers),
                _ => arg?.ToString() ?? "",
            };
        }

        var forms = format.Split('|');
        var count = Convert.ToInt64(arg, null);
        return $"{count.ToString("N0", Numbers)} {forms[forms.Length == 3 ? RussianForm(count) : count == 1 ? 0 : 1]}";
    }

    private static int RussianForm(long count) => (count % 100, count % 10) switch
    {
        ( >= 11 and <= 14, _) => 2,
        (_, 1) => 0,
        (_, >= 2 and <= 4) => 1,
        _ => 2,
    };
}
