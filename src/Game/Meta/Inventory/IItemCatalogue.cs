namespace Embermoor.Meta.Inventory;

/// <summary>The definitions of all items and random sets, for classes that must not depend on the <see cref="ItemsManager"/>.</summary>
public interface IItemCatalogue
{
    IReadOnlyDictionary<string, IInventoryItemData> InventoryItemsData { get; }
    IReadOnlyDictionary<string, IRandomItemData> RandomItemsData { get; }

    /// <summary>Chooses one item of a random set by weight and returns its id. Null if no item has a weight above 0.</summary>
    string? Draw(IRandomItemData set);
}
