using Newtonsoft.Json;

namespace Game.Tests.Core.Clocks;

public class TimestampTests
{
    [Fact]
    public void Counts_milliseconds()
    {
        Assert.Equal(7_200_000, Timestamp.FromHours(2).Value);
        Assert.Equal(-3000, Timestamp.FromSeconds(-3).Value);
        Assert.Equal(1999, new Timestamp(0).AddSeconds(1.9999).Value);
        Assert.Equal(86_400_000, new DateTime(1970, 1, 2, 0, 0, 0, DateTimeKind.Utc).ToTimestamp().Value);
        Assert.Equal(new DateTime(1970, 1, 2, 0, 0, 0, DateTimeKind.Utc), Timestamp.FromHours(24).ToDateTime());
        Assert.True(Timestamp.EndOfTime > Timestamp.FromHours(1_000_000));
    }

    [Fact]
    public void Is_saved_as_an_object_with_one_value()
    {
        var json = JsonConvert.SerializeObject(new Timestamp(120_000));

        Assert.Equal("""{"value":120000}""", json);
        Assert.Equal(new Timestamp(120_000), JsonConvert.DeserializeObject<Timestamp>(json));
    }
}
