namespace Embermoor.Meta.Inventory;

/// <summary>What rewards and packs ask about items, without knowing who keeps them.</summary>
public interface IItemCatalogue
{
    IReadOnlyDictionary<string, IInventoryItemData> InventoryItemsData { get; }
    IReadOnlyDictionary<string, IRandomItemData> RandomItemsData { get; }

    /// <summary>The id of one of its items, by weight.</summary>
    string? Draw(IRandomItemData set);
}
