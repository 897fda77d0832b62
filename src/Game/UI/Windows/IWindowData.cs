namespace Embermoor.UI.Windows;

/// <summary>Asks for a window. Its class decides which one, so each window has a record of its own.</summary>
public interface IWindowData
{
    /// <summary>Of the window's template.</summary>
    string WindowName { get; }

    /// <summary>While one request of a type waits, a second one is dropped.</summary>
    WindowType Type { get; }

    WindowPriority Priority => WindowPriority.Menu;
}

/// <summary>Which of the waiting windows opens first. Equally important ones open in the order in which they were asked for.</summary>
public enum WindowPriority
{
    /// <summary>What the run itself brings: a new level, the end.</summary>
    Run,

    /// <summary>Somebody whom the hero has met.</summary>
    Encounter,

    /// <summary>A dungeon, a game, a journey: before and after it.</summary>
    Adventure,

    /// <summary>What the player opens from the HUD.</summary>
    Menu,
    Gift,

    /// <summary>Something to buy or to rate, which can wait.</summary>
    Offer,
}

public enum WindowType
{
    None, Achievements, Angel, BattlePass, UpgradeStats, DailyQuests, DailyRewardsStart, DailyRewardsRegular, Demon, DungeonEnter,
    DungeonRestart, Engineer, EquipmentRoulette, FakeMultiplayer, FestivalAchievements, FinishBattle, FortuneTeller, FreeHardCurrency,
    Fusion, GameModes, Inventory, LevelUp, LocationMap, Shop, MercenaryAltar, MercenaryAltarBanner, Mercenary, MergePack, MobsWaveEnter,
    Pause, RateUs, RecurringEventsAchievements, Revive, Settings, ShopSpawn, StarterPack, Subscription, Talents, TrapsDeactivation,
    Consumable, Alchemy, BattlePassPurchase, AdvertisementReward, TeleportToBase, CombinedFeatures, FestivalMiniGames, PinataResult,
    Ending,
}
