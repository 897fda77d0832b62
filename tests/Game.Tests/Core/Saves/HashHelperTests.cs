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

    [Fact]
    public void A_range_of_bytes_ends_before_its_second_index()
    {
        byte[] data = [9, 9, 0, 0x61, 0, 0x62, 0, 0x63, 9];

        Assert.Equal(HashHelper.ComputeHash("abc"), HashHelper.ComputeHash(data, 2, 8));
        Assert.Equal(HashHelper.ComputeHash(""), HashHelper.ComputeHash(data, 6, 5));
    }

    [Fact]
    public void The_comparers_put_the_greatest_hash_first()
    {
        Type[] types = [typeof(int), typeof(string), typeof(Uri), typeof(Random)];
        var methods = typeof(object).GetMethods();

        Assert.Equal(types.OrderByDescending(HashHelper.ComputeHash), types.Order(new TypeHashComparer()));
        Assert.Equal(
            methods.OrderByDescending(one => HashHelper.ComputeHash($"System.Object.{one.Name}")),
            methods.Order(new MethodHashComparer()));
    }
}
