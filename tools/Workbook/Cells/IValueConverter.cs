namespace Workbook.Cells;

/// <summary>The form that values of some types have in a cell. The member's type picks it, never the look of the text.</summary>
public interface IValueConverter
{
    bool CanConvert(Type type);

    /// <exception cref="FormatException">Its message says what was expected.</exception>
    object Convert(string text, Type type);

    /// <exception cref="FormatException">The text wouldn't be read back as this value.</exception>
    string ToText(object value, Type type);
}

/// <summary>Uses the first of its converters that takes the type.</summary>
public sealed class CompositeConverter(params IValueConverter[] converters) : IValueConverter
{
    private static readonly CompositeConverter Scalars =
        new(new BoolConverter(), new DigitsConverter(), new EnumConverter(), new DefaultTypeConverter());

    public static CompositeConverter Default { get; } = new(new DictionaryConverter(Scalars), new ArrayConverter(Scalars), Scalars);

    public bool CanConvert(Type type) => converters.Any(converter => converter.CanConvert(Plain(type)));

    public object Convert(string text, Type type) => Find(type).Convert(text, Plain(type));

    public string ToText(object value, Type type) => Find(type).ToText(value, Plain(type));

    private IValueConverter Find(Type type) => converters.FirstOrDefault(converter => converter.CanConvert(Plain(type)))
        ?? throw new FormatException($"a cell can't hold a {type.Name}");

    private static Type Plain(Type type) => Nullable.GetUnderlyingType(type) ?? type;
}

internal static class BadCell
{
    public static FormatException Expected(string what, string found) =>
        new($"expected {what}, found {(string.IsNullOrWhiteSpace(found) ? "nothing" : $"\"{found}\"")}");
}
