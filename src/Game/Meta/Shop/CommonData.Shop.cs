using Embermoor.Meta.Shop;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    public IReadOnlyList<ShopData> Products { get; init; } = [];
}
