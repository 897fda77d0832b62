using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Shop;
using Embermoor.UI.Kit.Counters;
using static Embermoor.Meta.Inventory.Views.ItemSlotExtensions;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Items;

namespace Embermoor.Meta.Inventory.Views;

/// <summary>Anything that a tile or a card can show, and how much of it.</summary>
public sealed record ItemEntry(VectorImage? Icon, string NameKey, string DescriptionKey, long Amount)
{
    public Rarity Rarity { get; init; }
    /// <summary>The definition of the item. Null for currencies, keys, heroes and random sets.</summary>
    public IInventoryItemData? Item { get; init; }
    public CurrencyType? Currency { get; init; }
    /// <summary>The largest possible amount if the amount is random; <see cref="Amount"/> is then the smallest.</summary>
    public long MaxAmount { get; init; }
    /// <summary>Whether the amount is written as "+40" instead of "x40".</summary>
    public bool IsGain { get; init; }
    /// <summary>Whether this is a single thing, such as a hero, so that no amount is ever written.</summary>
    public bool IsUnique { get; init; }
    private object?[] DescriptionArguments { get; init; } = [];

    public string Name => Translations.Get(NameKey);
    /// <summary>
    /// The translated description. A potion's text has placeholders for its strength in percent and its duration in minutes, and a key's
    /// text one for the level that opens its chest.
    /// </summary>
    public string Description => DescriptionKey.Length == 0 ? "" : Translations.Get(DescriptionKey, DescriptionArguments);
    /// <summary>The translated name of the rarity. Empty for anything but equipment and potions.</summary>
    public string RarityName =>
        Item is EquipmentData or ConsumablesData ? Translations.Get(LocalizationKeys.Meta.Inventory.RarityKey(Rarity)) : "";

    public static ItemEntry Of(IInventoryItemData item, long amount = 1) => new(item.GetIconItem(), item.Name, item.Description, amount)
    {
        Item = item,
        Rarity = item switch
        {
            EquipmentData equipment => equipment.Rarity,
            ConsumablesData consumable => consumable.Background,
            _ => Rarity.Common,
        },
        DescriptionArguments = item is ConsumablesData potion ? [MathF.Round(100 * potion.Multiplier), potion.Duration / 60] : [],
    };

    public static ItemEntry Of(CurrencyType type, long amount) =>
        Named(type.GetIconCurrency(), Keys.Currency(type), amount) with { Currency = type };

    public static ItemEntry Of(ChestKeyType key, long amount)
    {
        var level = GameCore.Instance.ShopManager.GetUnlockLevel(key);
        var info = Keys.ChestKeyInfo(key, isLater: GameCore.Instance.BattleManager.Progression.Level < level);
        return new ItemEntry(key.GetIconChestKey(), Keys.ChestKey(key), info, amount) { DescriptionArguments = [level] };
    }

    public static ItemEntry Of(IRandomItemData set, long amount) => Named(set.GetIconRandomItem(), GetNameKey(set), amount);

    public static ItemEntry Experience(long amount) =>
        Named(GetSprite("Exp"), Keys.Experience, amount) with { IsGain = true, DescriptionArguments = GetNextLevelUp() };

    /// <summary>Gold that a higher account level paid.</summary>
    public static ItemEntry LevelUpGold(long amount) =>
        new(CurrencyType.Hard.GetIconCurrency(), Keys.LevelUpGold, Keys.Experience + "_info", amount)
        {
            Currency = CurrencyType.Hard,
            DescriptionArguments = GetNextLevelUp(),
        };

    public static ItemEntry Energy(long amount) => Named(GetSprite("energy"), Keys.Energy, amount);
    public static ItemEntry FreeResurrection(long amount) => Named(GetSprite("free_resurrection"), Keys.Resurrection, amount);

    public static ItemEntry Hero(string id)
    {
        var hero = GameCore.Instance.HeroesManager.GetHeroData(id);
        return new ItemEntry(GetIconHero(id), hero.Name, hero.DescriptionKey, 1) { IsUnique = true };
    }

    public static ItemEntry Skin(string id)
    {
        var skin = GameCore.Instance.HeroesSkinsManager.GetSkinData(id)!;
        return new ItemEntry(GetIconHero(id), skin.NameKey, skin.DescriptionKey, 1) { IsUnique = true };
    }

    public ItemEntry WithRange(IntRange range) => this with { Amount = range.Min, MaxAmount = range.Max };

    /// <param name="forceAmount">Whether to write the amount of a single item too, as "x1".</param>
    public string GetAmountText(bool forceAmount = false) =>
        MaxAmount > Amount ? $"{Amounts.Format(Amount)} - {Amounts.Format(MaxAmount)}"
        : IsGain ? $"+{Amounts.Format(Amount)}"
        : !IsUnique && (Amount > 1 || forceAmount) ? $"x{Amounts.Format(Amount)}"
        : "";

    private static string GetNameKey(IRandomItemData set) =>
        set.IsMaterial ? Keys.RandomMaterials : set.Items.Keys.All(IsTarotCard) ? Keys.RandomCard : Keys.Random;

    private static bool IsTarotCard(string id) =>
        GameCore.Instance.ItemsManager.InventoryItemsData.GetValueOrDefault(id) is EquipmentData { Kind: EquipmentType.Taro };

    /// <summary>How much experience the account still needs for its next level, and the gold that this level pays.</summary>
    private static object?[] GetNextLevelUp()
    {
        var account = GameCore.Instance.AccountManager;
        var missing = MathF.Ceiling(account.Progression.NextLevelExperience - account.Experience);
        return [missing, account.GetHardCurrencyRewardForLevel(account.ReachedLevel + 1)];
    }

    private static ItemEntry Named(VectorImage? icon, string key, long amount) => new(icon, key, key + "_info", amount);
}
