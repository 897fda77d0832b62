using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Embermoor.Core.Balance;

/// <summary>Reads one record, also where the document has it as a table of one row.</summary>
public sealed class SingleRecordConverter : JsonConverter
{
    public override bool CanWrite => false;

    public override bool CanConvert(Type objectType) => true;

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var token = JToken.Load(reader);
        return (token is JArray rows ? rows.First : token)?.ToObject(objectType, serializer);
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}
