using System.Diagnostics.CodeAnalysis;
using Embermoor.Core.Balance;
using Embermoor.Core.Collections;
using Embermoor.Core.Startup;
using Embermoor.Meta.Alchemy;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Shop;

namespace Embermoor.Meta.Inventory;

/// <summary>The catalogue of all items. It also hands the items and currencies of a reward to the managers that store them.</summary>
[SetupOrder(9997)]
public sealed class ItemsManager(
    IStateProvider state, ILog log, EventManager eventManager, CommonData definitions, CurrencyManager currencies, ShopManager shop,
    ConsumablesStateManager consumables, AlchemyStateManager alchemy, LazyDependency<InventoryManager> inventory, RandomSource random)
    : Manager(state, log, eventManager), ISetup, IItemCatalogue
{
    /// <summary>All items by id. Available after <see cref="Setup"/>, like the random sets.</summary>
    public IReadOnlyDictionary<string, IInventoryItemData> InventoryItemsData { get; private set; } = null!;

    public IReadOnlyDictionary<string, IRandomItemData> RandomItemsData { get; private set; } = null!;

    /// <summary>Builds the catalogue. Throws if two items have the same id, since one of them would hide the other.</summary>
    public void Setup()
    {
        IEnumerable<IInventoryItemData> items =
        [
            .. definitions.Materials, .. definitions.Equipment, .. definitions.Consumables,
            .. definitions.AlchemyRecipesData, .. definitions.AlchemyMaterialsData,
        ];
        InventoryItemsData = items.ToDictionary(item => item.ID);
        RandomItemsData = definitions.RandomItems.ToDictionary(set => set.ID, IRandomItemData (set) => set);
    }

    /// <summary>Finds an item by its id. For the id of a random set, returns one of the set's items, chosen again at every call.</summary>
    public IInventoryItemData? GetItemDataById(string id) => InventoryItemsData.TryGetValue(id, out var item)
        ? item
        : RandomItemsData.ContainsKey(id) ? DefineItemFromRandomItems(id) : null;

    public IInventoryItemData DefineItemFromRandomItems(string setId)
    {
        var id = Draw(RandomItemsData[setId]);
        return id != null && InventoryItemsData.TryGetValue(id, out var item)
            ? item
            : throw new KeyNotFoundException($"The random set '{setId}' gave '{id}', which is no item");
    }

    public string? Draw(IRandomItemData set) => RandomSelectUtils.SelectByWeight(set.Items, random);

    public bool TryGetInventoryItemData(string id, [NotNullWhen(true)] out IInventoryItemData? item) =>
        InventoryItemsData.TryGetValue(id, out item);

    /// <param name="source">The name under which reports list the source of the currencies.</param>
    public void ApplyReward(RewardItems reward, string source, RewardAcquiringSource acquiringSource)
    {
        foreach (var type in RewardItems.CurrencyIds.Values)
            currencies.AddCurrencyAmount(type, reward.GetCurrency(type), new CurrencyChanged(source));

        foreach (var (key, count) in reward.ChestKeys)
            shop.AddChestKey(key, count);

        TryApplyConsumablesReward(reward);
        TryApplyAlchemyRecipesReward(reward, acquiringSource);
        TryApplyAlchemyMaterialsReward(reward);
        inventory.Value!.AddItems(
        [
            .. reward.Equipment.Select(item => new InventoryItem(item.ID, 1)),
            .. reward.Materials.Select(item => new InventoryItem(item.Key.ID, item.Value)),
            .. reward.RandomMaterials.Values.SelectMany(items => items).Select(item => new InventoryItem(item.Key.ID, item.Value)),
            .. reward.RandomEquipment.Values.SelectMany(items => items).Select(item => new InventoryItem(item.ID, 1)),
        ]);
    }

    public void TryApplyConsumablesReward(RewardItems reward)
    {
        foreach (var item in reward.Consumables.Concat(reward.RandomConsumables.Values.SelectMany(items => items)))
            consumables.Add(item.ID);
    }

    public void TryApplyAlchemyRecipesReward(RewardItems reward, RewardAcquiringSource acquiringSource)
    {
        foreach (var item in reward.AlchemyRecipes.Concat(reward.RandomAlchemyRecipes.Values.SelectMany(items => items)))
            alchemy.CollectRecipe(item.ID, acquiringSource);
    }

    public void TryApplyAlchemyMaterialsReward(RewardItems reward)
    {
        foreach (var (item, count) in reward.AlchemyMaterials.Concat(reward.RandomAlchemyMaterials.Values.SelectMany(items => items)))
            alchemy.AddMaterial(item.ID, count);
    }
}
