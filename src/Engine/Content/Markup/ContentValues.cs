using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Embermoor.Engine;

/// <summary>
/// Parses the text of an attribute into a value. A type is supported when it is in this table, or has its own static <c>Parse</c> or
/// <c>TryParse</c>.
/// </summary>
public static class ContentValues
{
    private delegate object? Parser(string text);

    private static readonly Dictionary<Type, Parser?> Parsers = [];

    static ContentValues()
    {
        Add("a text", text => text);
        Add("true or false", text => text switch { "true" => true, "false" => false, _ => throw new FormatException() });
        Add("a whole number", text => int.Parse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture));
        Add("a whole number", text => long.Parse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture));
        Add("a number", text => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture));
        Add("a number", text => double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture));
        Add("two numbers", text => Numbers(text, 2) is var n ? new Vector2(n[0], n[1]) : default);
        Add("three numbers, or one for all three", text => Numbers(text, 3) is var n ? new Vector3(n[0], n[1], n[2]) : default);
        Add("four numbers, or one for all four", text => Numbers(text, 4) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : default);
        Add("three angles in degrees", text => Numbers(text, 3) is var n ? Rotations.FromAngles(new Vector3(n[0], n[1], n[2])) : default);
        Add("#RRGGBB, #RRGGBBAA or a colour of the kit", text => Colour.TryParse(text, out var colour) ? colour : Kit.GetColour(text));
        Add("one number, or four: left, bottom, right, top", text => Numbers(text, 4) is var n
            ? new Edges(n[0], n[1], n[2], n[3])
            : default);
    }

    /// <summary>Makes a type readable, or reads it another way.</summary>
    /// <param name="expected">Ends the sentence "expected …" when the text makes no sense.</param>
    /// <param name="parse">Throws a <see cref="FormatException"/> then.</param>
    public static void Add<T>(string expected, Func<string, T> parse)
    {
        lock (Parsers)
        {
            Parsers[typeof(T)] = text =>
            {
                try
                {
                    return parse(text);
                }
                catch (Exception error) when (error is FormatException or OverflowException)
                {
                    throw new FormatException($"{expected}, not \"{text}\"");
                }
            };
        }
    }

    internal static bool CanRead(Type type) => Find(type) != null;

    internal static object? Read(Type type, string text) => Find(type)!(text);

    private static Parser? Find(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        lock (Parsers)
        {
            if (!Parsers.TryGetValue(type, out var parser))
                Parsers[type] = parser = type.IsEnum ? text => Member(type, text) : OwnParser(type);
            return parser;
        }
    }

    private static object Member(Type type, string text)
    {
        // A number would be accepted too, and flags are written with blanks between them.
        var names = Enum.GetNames(type);
        var words = type.IsDefined(typeof(FlagsAttribute)) ? text.Split(' ', StringSplitOptions.RemoveEmptyEntries) : [text];
        return words.Length > 0 && words.All(names.Contains)
            ? Enum.Parse(type, string.Join(',', words))
            : throw new FormatException($"one of {string.Join(", ", names)}, not \"{text}\"");
    }

    private static Parser? OwnParser(Type type)
    {
        const BindingFlags flags = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static;
        if (type.GetMethod("TryParse", flags, [typeof(string), type.MakeByRefType()]) is { } tryParse)
        {
            return text =>
            {
                object?[] arguments = [text, null];
                return (bool)tryParse.Invoke(null, arguments)!
                    ? arguments[1]
                    : throw new FormatException($"a value for {type.Name}, not \"{text}\"");
            };
        }

        if (type.GetMethod("Parse", flags, [typeof(string), typeof(IFormatProvider)]) is { } parse && parse.ReturnType == type)
            return text => Call(parse, text, CultureInfo.InvariantCulture);

        if (type.GetMethod("Parse", flags, [typeof(string)]) is { } shortParse && shortParse.ReturnType == type)
            return text => Call(shortParse, text);

        return null;
    }

    private static object? Call(MethodInfo parse, params object?[] arguments)
    {
        try
        {
            return parse.Invoke(null, arguments);
        }
        catch (TargetInvocationException error) when (error.InnerException is FormatException inner)
        {
            throw new FormatException(Expected(inner));
        }
    }

    /// <summary>Some parsers' messages say what they expected, others what was wrong.</summary>
    internal static string Expected(Exception error) => char.IsLower(error.Message[0]) ? error.Message : $"another value: {error.Message}";

    /// <summary>False when one of the words is no number.</summary>
    internal static bool TryReadNumbers(IReadOnlyList<string> words, out float[] numbers)
    {
        numbers = new float[words.Count];
        for (var i = 0; i < numbers.Length; i++)
        {
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                return false;
        }

        return true;
    }

    private static float[] Numbers(string text, int count)
    {
        var isRead = TryReadNumbers(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), out var numbers);
        return isRead && numbers.Length == count ? numbers
            : isRead && numbers.Length == 1 && count > 2 ? [.. Enumerable.Repeat(numbers[0], count)]
            : throw new FormatException();
    }
}
