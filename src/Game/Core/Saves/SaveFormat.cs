using Embermoor.Core.Balance;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;

namespace Embermoor.Core.Saves;

/// <summary>A record as JSON. Enums are written by name, so that a new member between two others changes no save.</summary>
public static class SaveFormat
{
    private static readonly JsonSerializerSettings Writing = new() { Converters = { new StringEnumConverter() } };
    private static readonly RequiredMembers Contracts = new();

    public static string Write(object record) => JsonConvert.SerializeObject(record, Writing);

    /// <summary>
    /// What the text lacks, or has as null, keeps the value that a new record has. A name that this version doesn't know is left out,
    /// as after a step back to an older version. Everything else that is wrong throws.
    /// </summary>
    public static T Read<T>(string text, Action<string> onLeftOut) where T : class
    {
        var document = Parse(text);
        DefinitionsReader.SkipNullRows(document, onLeftOut);
        var serializer = new JsonSerializer { ContractResolver = Contracts, NullValueHandling = NullValueHandling.Ignore };
        serializer.Error += (_, args) =>
        {
            var (path, error) = (args.ErrorContext.Path, args.ErrorContext.Error);
            if (args.CurrentObject == null || !IsUnknownName(error))
                return;

            onLeftOut($"{path}: {error.Message}");
            args.ErrorContext.Handled = true;
        };
        return document.ToObject<T>(serializer) ?? throw new InvalidDataException("The file is empty");
    }

    /// <summary>First, since a serialiser that may leave something out would take a text that was cut off for a short one.</summary>
    private static JContainer Parse(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var document = JToken.ReadFrom(reader) as JContainer ?? throw new InvalidDataException("The file holds no record");

        // Throws at whatever follows.
        reader.Read();
        return document;
    }

    /// <summary>The serialiser has no error of its own for them, but wraps the one of the enum.</summary>
    private static bool IsUnknownName(Exception error) => error.GetBaseException().GetType() == typeof(ArgumentException);
}
