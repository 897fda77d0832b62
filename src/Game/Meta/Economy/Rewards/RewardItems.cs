using Embermoor.Meta.Alchemy;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Shop;

namespace Embermoor.Meta.Economy.Rewards;

/// <summary>
/// How the player got a reward. Hard: bought with gold; Ads: for an advert; Key: from a chest opened with a key; InApp: bought with real
/// money.
/// </summary>
public enum RewardAcquiringSource { None, Drop, Craft, Free, Hard, Ads, Key, InApp }

/// <summary>
/// The content of a reward: currencies, keys, items, heroes and skins. Definitions write a reward as ids with counts. The items of a random
/// set are chosen when the set is added.
/// </summary>
public sealed partial class RewardItems(
    IItemCatalogue? items = null, IReadOnlyCollection<string>? heroIds = null, IReadOnlyCollection<string>? skinIds = null)
{
    private readonly CurrencyAmounts _currencies = new();

    /// <summary>A shared, empty reward. Never add anything to it.</summary>
    public static RewardItems Empty { get; } = new();

    public long SoftCurrency => GetCurrency(CurrencyType.Soft);
    public long HardCurrency => GetCurrency(CurrencyType.Hard);
    public long FestivalCurrency => GetCurrency(CurrencyType.FestivalCurrency);
    public long RecurringEventCurrency => GetCurrency(CurrencyType.RecurringCurrency);
    public long HeroProgressCurrency => GetCurrency(CurrencyType.HeroProgress);
    public long HomewardBone => GetCurrency(CurrencyType.HomewardBone);
    public long BloodEssence => GetCurrency(CurrencyType.BloodEssence);
    public long AmethystCurrency => GetCurrency(CurrencyType.Amethyst);
    public int Energy { get; private set; }
    public int Experience { get; private set; }
    public int FreeResurrection { get; private set; }

    /// <summary>The gold that the player got on top, because his account level rose with the reward's experience.</summary>
    public int LevelUpGold { get; set; }

    public List<ConsumablesData> Consumables { get; } = [];
    public List<AlchemyRecipesData> AlchemyRecipes { get; } = [];
    public Dictionary<IInventoryItemData, int> AlchemyMaterials { get; } = [];
    public List<EquipmentData> Equipment { get; } = [];
    public Dictionary<MaterialData, int> Materials { get; } = [];
    public Dictionary<ChestKeyType, int> ChestKeys { get; } = [];
    public List<string> Heroes { get; } = [];
    public List<string> HeroesSkins { get; } = [];

    public Dictionary<IRandomItemData, List<IInventoryItemData>> RandomEquipment { get; } = [];
    public Dictionary<IRandomItemData, List<IInventoryItemData>> RandomConsumables { get; } = [];
    public Dictionary<IRandomItemData, List<IInventoryItemData>> RandomAlchemyRecipes { get; } = [];
    public Dictionary<IRandomItemData, Dictionary<IInventoryItemData, int>> RandomMaterials { get; } = [];
    public Dictionary<IRandomItemData, Dictionary<IInventoryItemData, int>> RandomAlchemyMaterials { get; } = [];

    /// <summary>Adds something by its reward id. An unknown id adds nothing.</summary>
    public void AddReward(string id, int count)
    {
        if (TryAddCounter(id, count))
            return;

        if (ChestKeyIds.TryGetValue(id, out var key))
            AddChestKey(key, count);
        else if (items?.InventoryItemsData.GetValueOrDefault(id) is { } item)
            AddItem(item, count);
        else if (items?.RandomItemsData.GetValueOrDefault(id) is { } set)
            AddRandomItem(set, count);
        else if (heroIds?.Contains(id) == true)
            AddHero(id);
        else if (skinIds?.Contains(id) == true)
            AddHeroSkin(id);
    }

    public void AddCurrency(CurrencyType type, long count) => _currencies[type] += count;
    public void AddSoftCurrency(long count) => AddCurrency(CurrencyType.Soft, count);
    public void AddHardCurrency(long count) => AddCurrency(CurrencyType.Hard, count);
    public void AddAmethystCurrency(long count) => AddCurrency(CurrencyType.Amethyst, count);
    public void AddFestivalCurrency(long count) => AddCurrency(CurrencyType.FestivalCurrency, count);
    public void AddRecurringEventCurrency(long count) => AddCurrency(CurrencyType.RecurringCurrency, count);
    public void AddHomewardBoneCurrency(long count) => AddCurrency(CurrencyType.HomewardBone, count);
    public void AddBloodEssenceCurrency(long count) => AddCurrency(CurrencyType.BloodEssence, count);
    public void AddHeroProgressCurrency(long count) => AddCurrency(CurrencyType.HeroProgress, count);
    public void AddEnergy(int count) => Energy += count;
    public void AddExperience(int count) => Experience += count;
    public void AddFreeResurrection(int count) => FreeResurrection += count;
    public void AddChestKey(ChestKeyType key, int count) => Add(ChestKeys, key, count);
    public void AddMaterials(MaterialData material, int count) => Add(Materials, material, count);
    public void AddAlchemyMaterials(IInventoryItemData material, int count) => Add(AlchemyMaterials, material, count);
    public void AddEquipment(EquipmentData equipment) => Equipment.Add(equipment);
    public void AddHero(string id) => Heroes.Add(id);
    public void AddHeroSkin(string id) => HeroesSkins.Add(id);

    /// <summary>Adds an item. Equipment and recipes are added only once, whatever the count.</summary>
    public void AddItem(IInventoryItemData item, int count)
    {
        switch (item)
        {
            case MaterialData material:
                AddMaterials(material, count);
                break;
            case ConsumablesData consumable:
                Consumables.AddRange(Enumerable.Repeat(consumable, count));
                break;
            case AlchemyRecipesData recipe:
                AlchemyRecipes.Add(recipe);
                break;
            case EquipmentData equipment:
                AddEquipment(equipment);
                break;
            default:
                AddAlchemyMaterials(item, count);
                break;
        }
    }

    public void AddRandomItem(IRandomItemData set, int count)
    {
        foreach (var (id, units) in GetRandomItems(set, count))
        {
            if (items?.InventoryItemsData.GetValueOrDefault(id) is not { } item)
                continue;

            switch (item.LootKind)
            {
                case LootType.Material:
                    Add(GetOrAdd(RandomMaterials, set), item, units);
                    break;
                case LootType.AlchemyMaterial:
                    Add(GetOrAdd(RandomAlchemyMaterials, set), item, units);
                    break;
                case LootType.Consumable:
                    GetOrAdd(RandomConsumables, set).AddRange(Enumerable.Repeat(item, units));
                    break;
                case LootType.AlchemyRecipe:
                    GetOrAdd(RandomAlchemyRecipes, set).AddRange(Enumerable.Repeat(item, units));
                    break;
                default:
                    GetOrAdd(RandomEquipment, set).AddRange(Enumerable.Repeat(item, units));
                    break;
            }
        }
    }

    /// <summary>
    /// Chooses items of a random set: item id → count. Every item comes equally often as far as the count allows; the remainder is chosen
    /// by weight.
    /// </summary>
    public Dictionary<string, int> GetRandomItems(IRandomItemData set, int count)
    {
        var drawn = new Dictionary<string, int>();
        if (set.Items.Count == 0)
            return drawn;

        var (forEach, rest) = Math.DivRem(count, set.Items.Count);
        if (forEach > 0)
        {
            foreach (var id in set.Items.Keys)
                drawn[id] = forEach;
        }

        for (; rest > 0; rest--)
        {
            if (items?.Draw(set) is { } id)
                Add(drawn, id, 1);
        }

        return drawn;
    }

    /// <summary>
    /// Adds the content of another reward. The items of its random sets are chosen again, so they can differ from the other reward's.
    /// </summary>
    public void AddItems(RewardItems other)
    {
        foreach (var type in CurrencyIds.Values)
            AddCurrency(type, other.GetCurrency(type));

        AddEnergy(other.Energy);
        AddExperience(other.Experience);
        AddFreeResurrection(other.FreeResurrection);

        Equipment.AddRange(other.Equipment);
        Heroes.AddRange(other.Heroes);
        HeroesSkins.AddRange(other.HeroesSkins);
        Consumables.AddRange(other.Consumables);
        AlchemyRecipes.AddRange(other.AlchemyRecipes);
        AddAll(Materials, other.Materials);
        AddAll(AlchemyMaterials, other.AlchemyMaterials);
        AddAll(ChestKeys, other.ChestKeys);

        DrawAnew(other.RandomConsumables);
        DrawAnew(other.RandomMaterials);
        DrawAnew(other.RandomEquipment);
        DrawAnew(other.RandomAlchemyMaterials);
        DrawAnew(other.RandomAlchemyRecipes);
    }

    public long GetCurrency(CurrencyType type) => (long)_currencies[type];

    private bool TryAddCounter(string id, int count)
    {
        if (CurrencyIds.TryGetValue(id, out var currency))
            AddCurrency(currency, count);
        else if (id == EnergyKey)
            AddEnergy(count);
        else if (id == ExperienceKey)
            AddExperience(count);
        else if (id == FreeResurrectionKey)
            AddFreeResurrection(count);
        else
            return false;

        return true;
    }

    private static void Add<TKey>(Dictionary<TKey, int> counts, TKey key, int count) where TKey : notnull =>
        counts[key] = counts.GetValueOrDefault(key) + count;

    private static void AddAll<TKey>(Dictionary<TKey, int> counts, Dictionary<TKey, int> others) where TKey : notnull
    {
        foreach (var (key, count) in others)
            Add(counts, key, count);
    }

    private static TValue GetOrAdd<TValue>(Dictionary<IRandomItemData, TValue> drawn, IRandomItemData set) where TValue : new()
    {
        if (!drawn.TryGetValue(set, out var value))
            drawn[set] = value = new TValue();

        return value;
    }

    private void DrawAnew(Dictionary<IRandomItemData, List<IInventoryItemData>> drawn)
    {
        foreach (var (set, things) in drawn)
            AddRandomItem(set, things.Count);
    }

    private void DrawAnew(Dictionary<IRandomItemData, Dictionary<IInventoryItemData, int>> drawn)
    {
        foreach (var (set, things) in drawn)
            AddRandomItem(set, things.Values.Sum());
    }
}
