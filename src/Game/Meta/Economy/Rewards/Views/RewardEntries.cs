using Embermoor.Core.Startup;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Shop;

namespace Embermoor.Meta.Economy.Rewards.Views;

/// <summary>Converts a reward to the list of entries that its tiles show. Each kind of panel has its own order.</summary>
/// <param name="showNestedRandomItems">Whether to list the items drawn from a random set, or the set itself.</param>
public sealed class RewardEntries(RewardItems reward, bool showNestedRandomItems = true)
{
    private IEnumerable<ItemEntry> Equipment => reward.Equipment.OrderBy(item => GetPriority(item.Kind)).Select(item => ItemEntry.Of(item));

    private IEnumerable<ItemEntry> Materials =>
        reward.Materials.OrderBy(stack => GetPriority(stack.Key.Target)).Select(stack => ItemEntry.Of(stack.Key, stack.Value));

    /// <summary>The entries of the chest keys. Keys of premium chests are listed one by one, other keys with their number.</summary>
    private IEnumerable<ItemEntry> ChestKeys => reward.ChestKeys.SelectMany(keys => keys.Key <= ChestKeyType.Rich
        ? [ItemEntry.Of(keys.Key, keys.Value)]
        : Enumerable.Repeat(ItemEntry.Of(keys.Key, 1) with { IsUnique = true }, Math.Max(0, keys.Value)));

    private long Experience => (long)GameCore.Instance.AccountManager.GetGain(reward.Experience);

    private IEnumerable<ItemEntry> Heroes => [.. reward.HeroesSkins.Select(ItemEntry.Skin), .. reward.Heroes.Select(ItemEntry.Hero)];

    private IEnumerable<ItemEntry> Alchemy =>
    [
        .. Counted(reward.Consumables), .. Drawn(reward.RandomConsumables),
        .. Stacks(reward.AlchemyMaterials), .. Drawn(reward.RandomAlchemyMaterials),
        .. Counted(reward.AlchemyRecipes), .. Drawn(reward.RandomAlchemyRecipes),
    ];

    /// <summary>Lists a reward that the player has just received, with currencies first.</summary>
    public List<ItemEntry> ForPopup(bool showExperience) => WithoutZeros(
    [
        ItemEntry.Experience(showExperience ? Experience : 0), ItemEntry.LevelUpGold(reward.LevelUpGold),
        ItemEntry.FreeResurrection(reward.FreeResurrection),
        .. Currencies(RewardItems.CurrencyIds.Values),
        ItemEntry.Energy(reward.Energy), .. Drawn(reward.RandomMaterials), .. Materials, .. ChestKeys,
        .. Drawn(reward.RandomEquipment), .. Equipment, .. Heroes, .. Alchemy,
    ]);

    /// <summary>Lists the reward of an offer or a quest, with equipment first.</summary>
    public List<ItemEntry> ForOffer() => WithoutZeros(
    [
        .. Drawn(reward.RandomEquipment), .. Equipment, .. ChestKeys, .. Materials, .. Drawn(reward.RandomMaterials),
        .. Currencies(RewardItems.CurrencyIds.Values.OrderByDescending(type => type == CurrencyType.Hard)),
        ItemEntry.FreeResurrection(reward.FreeResurrection), ItemEntry.Energy(reward.Energy), .. Heroes, .. Alchemy,
    ]);

    /// <summary>
    /// Lists the content of a chest: crystals first, then materials, equipment, potions and recipes, then everything else. Equal items
    /// share one entry.
    /// </summary>
    public List<ItemEntry> ForChest()
    {
        var usual = Currencies([CurrencyType.Soft]).Concat(Materials).Concat(Equipment).Concat(Counted(reward.Consumables))
            .Concat(Counted(reward.AlchemyRecipes)).Select(Identify).ToList();
        return
        [
            .. ForPopup(showExperience: false).GroupBy(Identify)
                .OrderBy(equal => usual.IndexOf(equal.Key) is >= 0 and var index ? index : usual.Count)
                .Select(equal => equal.First() with { Amount = equal.Sum(entry => entry.Amount), IsUnique = false }),
        ];

        static (string Id, Rarity Rarity) Identify(ItemEntry entry) => (entry.Item?.ID ?? entry.NameKey, entry.Rarity);
    }

    private static int GetPriority(EquipmentType type) => type switch
    {
        EquipmentType.Ring => 2,
        EquipmentType.Armor => 1,
        _ => 0,
    };

    private static List<ItemEntry> WithoutZeros(IEnumerable<ItemEntry> entries) => [.. entries.Where(entry => entry.Amount > 0)];

    private static IEnumerable<ItemEntry> Counted(IEnumerable<IInventoryItemData> items) => Stacks(items.CountBy(item => item));

    private static IEnumerable<ItemEntry> Stacks(IEnumerable<KeyValuePair<IInventoryItemData, int>> stacks) =>
        stacks.GroupBy(stack => stack.Key, (item, equal) => ItemEntry.Of(item, equal.Sum(stack => (long)stack.Value)));

    private IEnumerable<ItemEntry> Currencies(IEnumerable<CurrencyType> order) =>
        order.Select(type => ItemEntry.Of(type, reward.GetCurrency(type)));

    private IEnumerable<ItemEntry> Drawn(Dictionary<IRandomItemData, List<IInventoryItemData>> sets) => showNestedRandomItems
        ? Counted(sets.Values.SelectMany(items => items))
        : sets.Select(set => ItemEntry.Of(set.Key, set.Value.Count));

    private IEnumerable<ItemEntry> Drawn(Dictionary<IRandomItemData, Dictionary<IInventoryItemData, int>> sets) => showNestedRandomItems
        ? Stacks(sets.Values.SelectMany(stacks => stacks))
        : sets.Select(set => ItemEntry.Of(set.Key, set.Value.Values.Sum()));
}
