namespace Game.Tests.Core.Saves;

public class HashHelperTests
{
    [Theory]
    [InlineData("abc", -642067115)]
    [InlineData("", -1494218850)]
    public void Names_keep_their_number_for_ever(string name, int number) => Assert.Equal(number, HashHelper.ComputeHash(name));

    [Theory]
    [InlineData("abc", -642067115)]
    [InlineData("", 0)]
    [InlineData(null, 0)]
    public void An_id_left_out_has_no_number(string? id, int number) => Assert.Equal(number, HashHelper.ComputeIdHash(id));
}
