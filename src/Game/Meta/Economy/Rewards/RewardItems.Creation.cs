using Embermoor.Core.Balance;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Shop;

namespace Embermoor.Meta.Economy.Rewards;

public sealed partial class RewardItems
{
    public static IReadOnlyDictionary<string, ChestKeyType> ChestKeyIds { get; } = new Dictionary<string, ChestKeyType>
    {
        [CommonChestKey] = ChestKeyType.Old,
        [RareChestKey] = ChestKeyType.Rich,
        [CubeChestKey] = ChestKeyType.Cube,
        [PyramidChestKey] = ChestKeyType.Pyramid,
        [ResistChestKey] = ChestKeyType.Resist,
        [NobleChestKey] = ChestKeyType.Noble,
        [ConsumablesChestKey] = ChestKeyType.Consumables,
    };

    /// <summary>
    /// Whether this is the id of a currency, a key, an item or a random set. False for heroes and skins, which can be in a reward as well.
    /// </summary>
    public static bool IsKnown(IItemCatalogue items, string id) => id is EnergyKey or ExperienceKey or FreeResurrectionKey
        || CurrencyIds.ContainsKey(id) || ChestKeyIds.ContainsKey(id)
        || items.InventoryItemsData.ContainsKey(id) || items.RandomItemsData.ContainsKey(id);

    public static RewardItems CreateRewardItems(IItemCatalogue items, string id, int count) => CreateRewardItems(items, [new(id, count)]);

    /// <param name="rewards">Reward id → count.</param>
    public static RewardItems CreateRewardItems(
        IItemCatalogue items, IEnumerable<KeyValuePair<string, int>> rewards, IReadOnlyCollection<string>? heroIds = null,
        IReadOnlyCollection<string>? skinIds = null)
    {
        var result = new RewardItems(items, heroIds, skinIds);
        foreach (var (id, count) in rewards)
            result.AddReward(id, count);

        return result;
    }

    public sealed class Builder(IItemCatalogue? items = null) : Builder<RewardItems>
    {
        public void AddReward(string id, int count) => GetWorkInstance().AddReward(id, count);
        public void AddSoftCurrency(long count) => GetWorkInstance().AddSoftCurrency(count);
        public void AddHardCurrency(long count) => GetWorkInstance().AddHardCurrency(count);

        protected override RewardItems CreateNewInstance() => new(items);
        protected override RewardItems CreateInstanceCopy(RewardItems prototype) =>
            throw new NotSupportedException("A reward is built once");
    }
}
