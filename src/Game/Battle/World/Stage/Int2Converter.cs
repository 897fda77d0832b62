using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Embermoor.Battle.World.Stage;

/// <summary>Reads and writes a cell as {"x": 1, "y": 2}, also as an element of a list.</summary>
public sealed class Int2Converter : JsonConverter<Cell>
{
    public override void WriteJson(JsonWriter writer, Cell value, JsonSerializer serializer) =>
        new JObject { ["x"] = value.X, ["y"] = value.Y }.WriteTo(writer);

    public override Cell ReadJson(JsonReader reader, Type objectType, Cell existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        var pair = JObject.Load(reader);
        return new Cell(pair.Value<int>("x"), pair.Value<int>("y"));
    }
}
