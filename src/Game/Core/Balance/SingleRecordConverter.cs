using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Embermoor.Core.Balance;

/// <summary>
/// Reads a single object from the definitions, even if the JSON has an array there. Then the array's first element is used.
/// </summary>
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
