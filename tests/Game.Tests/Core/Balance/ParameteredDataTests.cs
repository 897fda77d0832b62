using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Game.Tests.Core.Balance;

public class ParameteredDataTests
{
    private readonly Sword _sword = JsonConvert.DeserializeObject<Sword>(
        """{ "parameters": { "damage": "2.5", "price": "1,000.5", "hits": " 3 ", "magic": " true ", "flat": "1" } }""")!;

    [Fact]
    public void Values_are_read_as_what_the_caller_asks_for()
    {
        Assert.Equal(2.5f, _sword.GetFloatParam("damage"));
        Assert.Equal(3, _sword.GetIntParam("hits"));
        Assert.Throws<FormatException>(() => _sword.GetIntParam("damage"));
        Assert.True(_sword.TryGetBoolParam("magic", out var magic) && magic);
        Assert.False(_sword.TryGetBoolParam("flat", out _));
    }

    [Fact]
    public void Only_a_number_without_default_may_have_thousands()
    {
        Assert.Equal(7, _sword.GetFloatParam("price", 7));
        Assert.Equal(1000.5f, Read().GetFloatParam("price"));

        static Sword Read() => JsonConvert.DeserializeObject<Sword>("""{ "parameters": { "price": "1,000.5" } }""")!;
    }

    [Fact]
    public void The_first_default_stays()
    {
        Assert.Equal(3, _sword.GetFloatParam("range", 3));
        Assert.Equal(3, _sword.GetFloatParam("range", 7));
        Assert.Equal(3, _sword.GetFloatParam("range"));
    }

    [Fact]
    public void A_missing_value_is_named_in_the_error()
    {
        var error = Assert.Throws<KeyNotFoundException>(() => new Sword().GetStringParam("damage"));

        Assert.Equal("Sword does not contain parameter 'damage' in config data", error.Message);
    }

    private sealed class Sword : ParameteredData;
}
