using Embermoor.Core.Collections;

namespace Game.Tests.Core.Collections;

public class RandomSelectTests
{
    private static readonly Loot[] Chest = [new("dust", 0), new("coin", 1), new("gem", 3), new("crown", 1000)];

    [Fact]
    public void Things_are_picked_as_often_as_they_weigh()
    {
        var random = new Random(1);

        var gems = Enumerable.Range(0, 4000).Count(_ => RandomSelectUtils.SelectByWeight(Chest, random, [Chest[3]])!.Name == "gem");

        Assert.InRange(gems, 2900, 3100);
    }

    [Theory]
    [InlineData(0.75, "gem")]
    [InlineData(0.76, "coin")]
    public void A_pick_lands_where_the_generator_says(double draw, string expected)
    {
        var generator = new Fixed(draw);

        Assert.Equal(expected, RandomSelectUtils.SelectByWeight(Chest[..3], generator)!.Name);
        Assert.Equal(
            expected, RandomSelectUtils.SelectByWeight(Chest.Take(3).ToDictionary(loot => loot.Name, loot => loot.Weight), generator));
        Assert.Equal(expected, RandomSelectUtils.SelectByWeight(Chest.Take(3), generator)!.Name);
        Assert.Equal(3, generator.Draws);
    }

    [Theory]
    [InlineData(0.2, "gem")]
    [InlineData(0.4, "coin")]
    [InlineData(0.9, "dust")]
    public void A_uniform_pick_from_a_sequence_draws_once_for_each_element_after_the_first(double draw, string expected)
    {
        var generator = new Fixed(draw);

        Assert.Equal((expected, 2), (RandomSelectUtils.SelectRandom(Chest.Take(3), generator)!.Name, generator.Draws));
    }

    [Fact]
    public void Repeated_picks_can_give_the_same_thing_again()
    {
        var picks = RandomSelectUtils.SelectRandom(Chest, 100, new Random(1));

        Assert.Equal((100, Chest.Length), (picks.Length, picks.Distinct().Count()));
    }

    [Fact]
    public void Nothing_comes_of_things_without_weight()
    {
        Assert.Null(RandomSelectUtils.SelectByWeight(Chest[..1], new Random(1)));
        Assert.Null(RandomSelectUtils.SelectByWeight(new Dictionary<string, float>(), new Random(1)));
    }

    private sealed record Loot(string Name, float Weight) : IWeighted;

    private sealed class Fixed(double draw) : Random
    {
        public int Draws { get; private set; }

        public override double NextDouble()
        {
            Draws++;
            return draw;
        }
    }
}
