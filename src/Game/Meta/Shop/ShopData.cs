using Embermoor.Core.Balance;

namespace Embermoor.Meta.Shop;

/// <summary>A row of the designers' own list of store products. The game doesn't read it.</summary>
[SheetPageRef("Products")]
public sealed class ShopData
{
    public string Id { get; init; } = "";

    [SheetColumnName("StorePorductId")]
    public string StoreProductId { get; init; } = "";

    public string Title { get; init; } = "";
    public string Type { get; init; } = "";
}
