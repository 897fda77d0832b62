using Embermoor.Battle.World.Stage;
using Embermoor.Core.Balance;
using Embermoor.Engine;
using Embermoor.Meta.Heroes;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Game.Tests.Core.Balance;

public class DefinitionsTests
{
    private readonly List<string> _errors = [];

    [Fact]
    public void The_games_own_definitions_have_no_error_and_every_manager_can_be_created()
    {
        var text = File.ReadAllText(Path.Combine(Folders.Content, "definitions.json"));

        DefinitionsReader.Read(text, _errors.Add);

        Assert.Empty(_errors);
        using var core = new HeadlessCore();
    }

    /// <summary>The reader skips a key that it doesn't know, so a misnamed file would lose its rows in silence.</summary>
    [Fact]
    public void Every_key_of_the_games_own_definitions_is_read_by_its_container()
    {
        var text = File.ReadAllText(Path.Combine(Folders.Content, "definitions.json"));
        var resolver = new DefaultContractResolver();

        var unread =
            from pair in DefinitionsReader.Read(text, _errors.Add).Container.Zip(JObject.Parse(text)["container"]!.Cast<JObject>())
            let contract = (JsonObjectContract)resolver.ResolveContract(pair.First.GetType())
            from key in pair.Second.Properties().Select(property => property.Name).Except(["$type"])
            where !contract.Properties.Concat(contract.CreatorParameters)
                .Any(member => !member.Ignored && key.Equals(member.PropertyName, StringComparison.OrdinalIgnoreCase))
            select $"{pair.First.GetType().Name}.{key}";

        Assert.Empty(unread);
    }

    [Fact]
    public void Containers_are_found_by_the_last_part_of_their_name()
    {
        var definitions = Read("""
            { "$type": "Some.Older.Place.SkinsCommonData, Scripts",
              "skins": [{ "id": "red", "nameKey": "red", "targetHeroId": "warden" }], "unknown": 1 }
            """);

        Assert.Equal("red", Assert.IsType<SkinsCommonData>(Assert.Single(definitions.Container)).HeroesSkins[0].ID);
        Assert.Empty(_errors);
    }

    [Theory]
    [InlineData("""{ "$type": "System.IO.FileInfo, System.Runtime", "fileName": "/tmp/x" }""")]
    [InlineData("""{ "$type": "UrlData" }""")]
    [InlineData("""{ "urlData": [] }""")]
    [InlineData("17")]
    [InlineData("""{ "$type": {} }""")]
    public void The_document_can_create_nothing_but_containers(string element)
    {
        var definitions = Read(element, Common("[]"));

        Assert.Single(definitions.Container);
        Assert.StartsWith("container[0]: ", Assert.Single(_errors));
    }

    [Fact]
    public void A_faulty_record_is_left_out_and_told_with_its_place()
    {
        var common = ReadCommon(
            """[{ "id": "a", "isEnabled": true }, { "isEnabled": true }, { "id": "b", "isEnabled": "often" }, { "id": "c" }]""");

        Assert.Equal(["a", "b", "c"], common.AbTestingData.Select(data => data.ID));
        Assert.Collection(_errors,
            error => Assert.Contains("abTestingData[1]", error),
            error => Assert.Contains("abTestingData[2].isEnabled", error));
    }

    [Theory]
    [InlineData("urlData")]
    [InlineData("abTestingData")]
    [InlineData("stats")]
    public void A_null_record_is_left_out_and_reported(string key)
    {
        var document = JObject.Parse(Common("[]"));
        ((JArray)document[key]!).Insert(0, JValue.CreateNull());

        var common = (CommonData)Read(document.ToString()).Container[0];

        Assert.DoesNotContain(null, common.UrlData.Concat<object>(common.AbTestingData).Concat(common.AllStats));
        Assert.Contains($"{key}[0]", Assert.Single(_errors));
    }

    [Fact]
    public void A_stat_listed_twice_fails_its_container()
    {
        var document = JObject.Parse(Common("[]"));
        ((JArray)document["stats"]!).Add(document["stats"]![0]!);

        Assert.Empty(Read(document.ToString()).Container);
        Assert.StartsWith("container[0]: ", Assert.Single(_errors));
    }

    [Fact]
    public void A_container_without_one_of_its_keys_is_left_out()
    {
        var definitions = Read("""{ "$type": "CommonData", "urlData": [] }""");

        Assert.Empty(definitions.Container);
        Assert.StartsWith("container[0]: CommonData lacks ", Assert.Single(_errors));
    }

    [Fact]
    public void A_later_record_takes_the_place_of_an_earlier_one_with_its_id()
    {
        var common = ReadCommon("""[{ "id": "a" }, { "id": "b" }, { "id": "a", "isEnabled": true }]""");

        Assert.Equal(["a", "b"], common.AbTestingData.Select(data => data.ID));
        Assert.True(common.AbTestingData["a"].IsEnabled);
    }

    [Fact]
    public void Cells_are_read_and_written_as_x_and_y()
    {
        const string text = """[{"x":3,"y":-4}]""";

        var cells = JsonConvert.DeserializeObject<List<Cell>>(text, new Int2Converter());

        Assert.Equal([new Cell(3, -4)], cells);
        Assert.Equal(text, JsonConvert.SerializeObject(cells, new Int2Converter()));
    }

    [Fact]
    public void A_damaged_document_gives_no_definitions()
    {
        Assert.Empty(DefinitionsReader.Read("<html>Please log in</html>", _errors.Add).Container);
        Assert.Single(_errors);
    }

    private static string Common(string switches)
    {
        var document = JObject.Parse(File.ReadAllText(Path.Combine(Folders.Content, "definitions.json")));
        var common = document["container"]!.Single(container => (string?)container["$type"] == "CommonData");
        common["abTestingData"] = JToken.Parse(switches);
        return common.ToString();
    }

    private CommonData ReadCommon(string switches) => (CommonData)Read(Common(switches)).Container[0];

    private Definitions Read(params string[] containers) =>
        DefinitionsReader.Read($$"""{ "container": [{{string.Join(",", containers)}}] }""", _errors.Add);
}
