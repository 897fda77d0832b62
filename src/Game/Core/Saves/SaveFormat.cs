using Embermoor.Core.Balance;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;

namespace Embermoor.Core.Saves;

/// <summary>
/// Converts saved records to JSON and back. Enums are written by name, so that a new member between two others changes no save.
/// </summary>
public static class SaveFormat
{
    private static readonly JsonSerializerSettings Writing = new() { Converters = { new StringEnumConverter() } };
    private static readonly RequiredMembers Contracts = new();

    public static string Write(object record) => JsonConvert.SerializeObject(record, Writing);

    /// <summary>
    /// Reads a record. A member that is missing or null in the text keeps the value of a new record. Unknown enum names are left out, as
    /// they occur after a step back to an older version. Any other error throws.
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

    /// <summary>
    /// Parses the text completely before anything is converted. Otherwise a file that was cut off could pass for a short but valid one.
    /// </summary>
    private static JContainer Parse(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var document = JToken.ReadFrom(reader) as JContainer ?? throw new InvalidDataException("The file holds no record");

        // Throws if anything follows the record.
        reader.Read();
        return document;
    }

    /// <summary>
    /// Whether the error is an unknown enum name. The serializer has no exception type for this, but wraps the ArgumentException of the
    /// enum.
    /// </summary>
    private static bool IsUnknownName(Exception error) => error.GetBaseException().GetType() == typeof(ArgumentException);
}
