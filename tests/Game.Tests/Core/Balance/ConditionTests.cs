using Embermoor.Core.Balance;

namespace Game.Tests.Core.Balance;

public class ConditionTests
{
    [Theory]
    [InlineData(CompareType.Less, 1, 2, true)]
    [InlineData(CompareType.LessEqual, 2, 2, true)]
    [InlineData(CompareType.Equal, 1, 2, false)]
    [InlineData(CompareType.Greater, 2, 2, false)]
    [InlineData(CompareType.GreaterEqual, 2, 2, true)]
    [InlineData(CompareType.NotEqual, 1, 2, true)]
    [InlineData(CompareType.MultipleOf, -6, 3, true)]
    [InlineData(CompareType.MultipleOf, 0, 0, true)]
    [InlineData(CompareType.MultipleOf, 3, 0, false)]
    [InlineData(CompareType.NotMultipleOf, 7, 2, true)]
    public void Conditions_compare_a_count(CompareType how, long count, long with, bool holds) =>
        Assert.Equal(holds, how.CompareByType(count, with));

    [Fact]
    public void A_condition_without_comparison_is_an_error() =>
        Assert.Throws<ArgumentException>(() => CompareType.None.CompareByType(1, 1));

    [Theory]
    [InlineData(5, 0, 10, 5)]
    [InlineData(-5, 0, 10, 0)]
    [InlineData(5, 10, 0, 10)]
    [InlineData(15, 10, 0, 0)]
    public void Limits_hold_even_the_wrong_way_round(int value, int min, int max, int expected) =>
        Assert.Equal(expected, MathExt.Clamp(value, min, max));
}
