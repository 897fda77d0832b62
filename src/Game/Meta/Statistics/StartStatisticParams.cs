using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Statistics;

/// <summary>The statistics at the moment from which a list of achievements or challenges counts.</summary>
public sealed record StartStatisticParams
{
    public StartStatisticParams() { }

    public StartStatisticParams(StatisticsManager statistics)
    {
        // One less, so that today's log-in counts as progress.
        LogInCount = statistics.GetCount(GameStatistics.LogIn) - 1;
        MobsKilled = statistics.GetCount(GameStatistics.KillMonster);
        BossKilled = statistics.GetCount(GameStatistics.KillBoss);
        Upgraded = statistics.GetCount(GameStatistics.UpgradeEquipment);
        Merged = statistics.GetCount(GameStatistics.ItemMerged);
        SteelChest = statistics.GetCount(GameStatistics.ChestOpened, StatisticsManager.SteelChestId);
        IronChest = statistics.GetCount(GameStatistics.ChestOpened, StatisticsManager.IronChestId);
        PremiumChest = statistics.GetCount(GameStatistics.ChestOpened, StatisticsManager.SteelChestX10Id);
        ItemDismantled = statistics.GetCount(GameStatistics.ItemDismantled);
        HardCurrencySpent = statistics.GetCount(GameStatistics.HardCurrencySpent);
        HardCurrencyBought = statistics.GetCount(GameStatistics.HardCurrencyBought);
        RvWatched = statistics.GetCount(GameStatistics.WatchRV);
        DungeonEntered = statistics.GetCount(GameStatistics.EnterDungeon);
        MercenaryRewardCollected = statistics.GetCount(GameStatistics.MercenaryRewardCollected);
        InAppPurchased = statistics.GetCount(GameStatistics.InAppPurchase);
        CommonItems = Collected(Rarity.Common);
        UncommonItems = Collected(Rarity.Uncommon);
        RareItems = Collected(Rarity.Rare);
        EpicItems = Collected(Rarity.Epic);
        EnchantedEpicItems = Collected(Rarity.EnchantedEpic);
        LegendaryItems = Collected(Rarity.Legendary);
        EnchantedLegendaryItems = Collected(Rarity.EnchantedLegendary);

        int Collected(Rarity rarity) => statistics.GetCount(GameStatistics.EquipmentCollected, rarity.ToString());
    }

    public int LogInCount { get; set; }
    public int MobsKilled { get; init; }
    public int BossKilled { get; init; }
    public int Upgraded { get; init; }
    public int Merged { get; init; }
    public int SteelChest { get; init; }
    public int IronChest { get; init; }
    public int PremiumChest { get; init; }
    public int ItemDismantled { get; init; }
    public int HardCurrencySpent { get; init; }
    public int HardCurrencyBought { get; init; }
    public int RvWatched { get; init; }
    public int DungeonEntered { get; init; }
    public int MercenaryRewardCollected { get; init; }
    public int InAppPurchased { get; init; }
    public int CommonItems { get; init; }
    public int UncommonItems { get; init; }
    public int RareItems { get; init; }
    public int EpicItems { get; init; }
    public int EnchantedEpicItems { get; init; }
    public int LegendaryItems { get; init; }
    public int EnchantedLegendaryItems { get; init; }

    /// <summary>
    /// The value of a statistic in the snapshot; 0 if it isn't included. Of several chests or rarities, only the lowest one counts.
    /// </summary>
    public int GetStartValue(GameStatistics statistic, IReadOnlyList<string> parameters) => statistic switch
    {
        GameStatistics.KillMonster => MobsKilled,
        GameStatistics.KillBoss => BossKilled,
        GameStatistics.UpgradeEquipment => Upgraded,
        GameStatistics.ChestOpened when parameters.Contains(StatisticsManager.IronChestId) => IronChest,
        GameStatistics.ChestOpened when parameters.Contains(StatisticsManager.SteelChestId) => SteelChest,
        GameStatistics.ChestOpened when parameters.Contains(StatisticsManager.SteelChestX10Id) => PremiumChest,
        GameStatistics.ItemDismantled => ItemDismantled,
        GameStatistics.LogIn => LogInCount,
        GameStatistics.ItemMerged => Merged,
        GameStatistics.HardCurrencySpent => HardCurrencySpent,
        GameStatistics.HardCurrencyBought => HardCurrencyBought,
        GameStatistics.WatchRV => RvWatched,
        GameStatistics.EnterDungeon => DungeonEntered,
        GameStatistics.MercenaryRewardCollected => MercenaryRewardCollected,
        GameStatistics.InAppPurchase => InAppPurchased,
        GameStatistics.EquipmentCollected => GetItems(parameters),
        _ => 0,
    };

    private int GetItems(IReadOnlyList<string> rarities) =>
        rarities.Contains(nameof(Rarity.Common)) ? CommonItems
        : rarities.Contains(nameof(Rarity.Uncommon)) ? UncommonItems
        : rarities.Contains(nameof(Rarity.Rare)) ? RareItems
        : rarities.Contains(nameof(Rarity.Epic)) ? EpicItems
        : rarities.Contains(nameof(Rarity.EnchantedEpic)) ? EnchantedEpicItems
        : rarities.Contains(nameof(Rarity.Legendary)) ? LegendaryItems
        : rarities.Contains(nameof(Rarity.EnchantedLegendary)) ? EnchantedLegendaryItems
        : 0;
}
