using Embermoor.Core.Balance;
using Embermoor.Meta.Alchemy;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Shop;

namespace Embermoor.Meta.Economy.Rewards;

/// <summary>The possible outcomes of a reward, as a preview: the smallest and the largest amount of each thing.</summary>
public sealed class RewardInfo(
    IReadOnlyDictionary<string, IInventoryItemData>? items = null, IReadOnlyDictionary<string, IRandomItemData>? randomItems = null)
{
    private readonly Dictionary<string, IntRange> _counters = [];
    private readonly Dictionary<ChestKeyType, IntRange> _chestKeys = [];
    private readonly Dictionary<IInventoryItemData, IntRange> _materials = [];
    private readonly Dictionary<IInventoryItemData, IntRange> _alchemyMaterials = [];
    private readonly Dictionary<IRandomItemData, IntRange> _randomItems = [];
    private readonly HashSet<EquipmentData> _equipments = [];
    private readonly HashSet<ConsumablesData> _consumables = [];
    private readonly HashSet<AlchemyRecipesData> _alchemyRecipes = [];

    public IntRange SoftReward => Get(RewardItems.SoftKey);
    public IntRange HardReward => Get(RewardItems.HardKey);
    public IntRange FestivalCurrency => Get(RewardItems.FestivalKey);
    public IntRange RecurringEventCurrency => Get(RewardItems.RecurringEventCurrencyKey);
    public IntRange HomewardBoneCurrency => Get(RewardItems.HomewardBoneKey);
    public IntRange BloodEssenceCurrency => Get(RewardItems.BloodEssenceKey);
    public IntRange HeroProgressReward => Get(RewardItems.HeroProgressKey);
    public IntRange EnergyReward => Get(RewardItems.EnergyKey);
    public IntRange ExperienceReward => Get(RewardItems.ExperienceKey);
    public IntRange FreeResurrection => Get(RewardItems.FreeResurrectionKey);
    public IntRange AmethystCurrency => Get(RewardItems.AmethystKey);

    public IReadOnlyDictionary<ChestKeyType, IntRange> ChestKeys => _chestKeys;
    public IReadOnlyDictionary<IInventoryItemData, IntRange> Materials => _materials;
    public IReadOnlyDictionary<IInventoryItemData, IntRange> AlchemyMaterials => _alchemyMaterials;
    public IReadOnlyDictionary<IRandomItemData, IntRange> RandomItems => _randomItems;
    public IReadOnlySet<EquipmentData> Equipments => _equipments;
    public IReadOnlySet<ConsumablesData> Consumables => _consumables;
    public IReadOnlySet<AlchemyRecipesData> AlchemyRecipes => _alchemyRecipes;

    /// <summary>The last item that was added. Random sets don't count.</summary>
    public IInventoryItemData? ItemData { get; set; }

    /// <summary>Whether the reward is a fixed amount of a single thing.</summary>
    public bool IsPlainReward { get; set; }

    public int PlainRewardCount { get; set; } = 1;

    public void SetReward(string id, int amount)
    {
        if (RewardItems.CurrencyIds.ContainsKey(id)
            || id is RewardItems.EnergyKey or RewardItems.ExperienceKey or RewardItems.FreeResurrectionKey)
        {
            Widen(_counters, id, amount);
        }
        else if (id is RewardItems.CommonChestKey or RewardItems.RareChestKey)
        {
            Widen(_chestKeys, RewardItems.ChestKeyIds[id], amount);
        }
        else if (items?.GetValueOrDefault(id) is { } item)
        {
            SetItem(item, amount);
        }
        else if (randomItems?.GetValueOrDefault(id) is { } set)
        {
            Widen(_randomItems, set, amount);
        }
    }

    /// <summary>Finds out whether the reward is a fixed amount of a single thing, and sets <see cref="IsPlainReward"/>.</summary>
    public void Validate()
    {
        IntRange[] amounts =
        [
            .. _counters.Where(counter => !IsExtra(counter.Key)).Select(counter => counter.Value),
            .. _chestKeys.Values, .. _materials.Values, .. _randomItems.Values, .. _alchemyMaterials.Values,
        ];
        var given = Array.FindAll(amounts, amount => amount != IntRange.Zero);
        var isPlain = given switch
        {
            [] => _equipments.Count <= 1,
            [var only] => !only.IsRange && _equipments.Count + _consumables.Count + _alchemyRecipes.Count == 0,
            _ => false,
        };
        if (isPlain)
            (IsPlainReward, PlainRewardCount) = (true, given is [var only] ? only.Min : _equipments.Count);
        else
            SetNotPlainReward();
    }

    public void SetNotPlainReward() => (IsPlainReward, PlainRewardCount) = (false, -1);

    /// <summary>Whether this currency is left out when <see cref="Validate"/> checks for a plain reward.</summary>
    private static bool IsExtra(string id) =>
        id is RewardItems.FestivalKey or RewardItems.RecurringEventCurrencyKey or RewardItems.HomewardBoneKey;

    private IntRange Get(string id) => _counters.GetValueOrDefault(id);

    private void SetItem(IInventoryItemData item, int amount)
    {
        ItemData = item;
        switch (item)
        {
            case EquipmentData equipment:
                _equipments.Add(equipment);
                break;
            case ConsumablesData consumable:
                _consumables.Add(consumable);
                break;
            case AlchemyRecipesData recipe:
                _alchemyRecipes.Add(recipe);
                break;
            default:
                Widen(item is MaterialData ? _materials : _alchemyMaterials, item, amount);
                break;
        }
    }

    private static void Widen<TKey>(Dictionary<TKey, IntRange> ranges, TKey key, int amount) where TKey : notnull
    {
        var range = ranges.GetValueOrDefault(key);
        ranges[key] = amount == 0 ? range
            : range == IntRange.Zero ? amount
            : new IntRange(Math.Min(range.Min, amount), Math.Max(range.Max, amount));
    }

    public sealed class Builder(
        IReadOnlyDictionary<string, IInventoryItemData>? items = null, IReadOnlyDictionary<string, IRandomItemData>? randomItems = null)
        : Builder<RewardInfo>
    {
        public void SetRewards(IEnumerable<KeyValuePair<string, int>>? rewards)
        {
            foreach (var (id, amount) in rewards ?? [])
                GetWorkInstance().SetReward(id, amount);
        }

        protected override RewardInfo CreateNewInstance() => new(items, randomItems);
        protected override RewardInfo CreateInstanceCopy(RewardInfo prototype) => throw new NotImplementedException("It is built once");
        protected override void PrepareInstance(RewardInfo instance) => instance.Validate();
    }
}
