using System.Collections.Immutable;

namespace Embermoor.Core.Managers;

/// <summary>
/// The order in which managers are created. Set-up and ticks also follow it, unless <see cref="SetupOrder"/> or <see
/// cref="CoreExecutionPriorityAttribute"/> says otherwise. Rules rely on this order. A manager whose order doesn't matter needs no entry.
/// </summary>
public static class ManagerOrder
{
    /// <summary>
    /// The class names of the managers, in order. Not types, since the core must not depend on the features. A test checks that each names
    /// a manager.
    /// </summary>
    public static readonly ImmutableArray<string> Names =
    [
        "EnemySpawnStateManager", "QualityManager", "ShowAdvertisingManager", "AlchemyStateManager", "BreakableObjectStateManager",
        "ConsumablesStateManager", "NotificationsManager", "TaroCardsManager", "SubscriptionStateManager", "ShopSpawnsManager",
        "ShopViewManager", "MobsResistancesManager", "MergeOfferManager", "NoAdsManager", "MobsWavesManager", "LocalQuestsManager",
        "LinearQuestsManager", "FestivalManager", "FestivalMiniGamesManager", "RecurringEventsManager", "FakeLeaderboardManager",
        "FakeMultiplayerManager", "DungeonsManager", "UserIpManager", "QuickSaveManager", "StatisticsManager", "RouletteManager",
        "HapticManager", "AppOpenManager", "AdaptiveRVManager", "AchievementManager", "TutorialManager", "GameSceneManager",
        "LocalizationManager", "IAPManager", "TesterManager", "AnalyticsManager", "UpgradeStatsManager", "TalentManager",
        "ShopManager", "RewardsManager", "RateUsManager", "OfferManager", "LootSystem", "ItemsManager", "DeconstructManager",
        "EquipmentManager", "FusionManager", "DefaultInventoryManager", "InventoryManager", "HeroesManager", "HeroesSkinsManager",
        "ActiveEffectsManager", "DailyRewardsRegularManager", "DailyRewardsStartManager", "DailyQuestsManager", "CurrencyManager",
        "PauseManager", "TimeManager", "DefsManager", "FortuneTellerManager", "EngineerManager", "MercenaryManager",
        "CharacteristicsManager", "ChaptersManager", "BattlePassManager", "BattleManager", "UpgradeShopManager",
        "AudioManager", "AdvertisementManager", "AdvertisingRewardsManager", "AccountManager", "AbilitiesManager",
    ];

    /// <summary>Sorts managers by this order. Those that are not listed come last, sorted by name.</summary>
    public static IEnumerable<Type> Sort(IEnumerable<Type> managers) => managers
        .OrderBy(type => Names.IndexOf(type.Name) is >= 0 and var place ? place : Names.Length)
        .ThenBy(type => type.FullName, StringComparer.Ordinal);
}
