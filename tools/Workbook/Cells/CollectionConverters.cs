using System.Collections;
using Workbook.Layout;

namespace Workbook.Cells;

/// <summary>Arrays and lists: "[1;2;3]". Texts among the elements keep their spaces.</summary>
public sealed class ArrayConverter(IValueConverter elements) : IValueConverter
{
    public bool CanConvert(Type type) => type.ElementType() is { } element && elements.CanConvert(element);

    public object Convert(string text, Type type)
    {
        if (text.Trim() is not ['[', .. var inner, ']'])
            throw BadCell.Expected("a list like [a;b] or []", text);

        var list = (IList)type.NewInstance();
        foreach (var element in inner == "" ? [] : inner.Split(';'))
            list.Add(elements.Convert(element, type.ElementType()!));

        return list;
    }

    public string ToText(object value, Type type)
    {
        var texts = ((IEnumerable)value).Cast<object>().Select(element => elements.ToText(element, type.ElementType()!)).ToArray();
        if (texts is [""] || texts.Any(text => text.Contains(';')))
            throw new FormatException("a list in a cell can't hold a semicolon, or only an empty text");

        return $"[{string.Join(';', texts)}]";
    }
}

/// <summary>"{fire:1.5;ice:2}". Only an entry's first colon parts it, so a value may be a time.</summary>
public sealed class DictionaryConverter(IValueConverter elements) : IValueConverter
{
    public bool CanConvert(Type type) => type.KeyAndValueTypes()?.All(elements.CanConvert) == true;

    public object Convert(string text, Type type)
    {
        if (text.Trim() is not ['{', .. var inner, '}'])
            throw Malformed(text);

        var (types, dictionary) = (type.KeyAndValueTypes()!, (IDictionary)type.NewInstance());
        foreach (var entry in inner == "" ? [] : inner.Split(';'))
        {
            if (entry.Split(':', 2, StringSplitOptions.TrimEntries) is not [var keyText, var valueText])
                throw Malformed(text);

            var key = elements.Convert(keyText, types[0]);
            if (dictionary.Contains(key))
                throw new FormatException($"already contains key:{keyText}");

            dictionary.Add(key, elements.Convert(valueText, types[1]));
        }

        return dictionary;
    }

    public string ToText(object value, Type type)
    {
        var types = type.KeyAndValueTypes()!;
        List<string> entries = [];
        for (var entry = ((IDictionary)value).GetEnumerator(); entry.MoveNext();)
            entries.Add($"{Part(entry.Key, types[0], ";:")}:{Part(entry.Value, types[1], ";")}");

        return $"{{{string.Join(';', entries)}}}";
    }

    private string Part(object? value, Type type, string separators)
    {
        var text = value == null ? "" : elements.ToText(value, type);
        return text.AsSpan().ContainsAny(separators) || text != text.Trim()
            ? throw new FormatException($"a dictionary in a cell can't hold \"{text}\"")
            : text;
    }

    private static FormatException Malformed(string text) => BadCell.Expected("pairs like {a:1;b:2} or {}", text);
}
