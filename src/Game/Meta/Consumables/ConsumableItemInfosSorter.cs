using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Consumables;

public static class ConsumableItemInfosSorter
{
    /// <summary>Sorts by rarity, the rarest first, then by name.</summary>
    public static void Sort(List<ConsumableItemInfo> items)
    {
        var sorted = items.OrderByDescending(info => GetPriority(info.Data.Background))
            .ThenByDescending(info => info.Data.Name, StringComparer.Ordinal).ToList();
        items.Clear();
        items.AddRange(sorted);
    }

    public static int GetPriority(Rarity rarity) => Enum.IsDefined(rarity) ? (int)rarity : 0;
}
