namespace Embermoor.UI.Windows;

/// <summary>Asks for a window. Its class decides which one, so each window has a record of its own.</summary>
public interface IWindowData
{
    /// <summary>The name of the window's template.</summary>
    string WindowName { get; }

    /// <summary>Identifies requests of the same kind. While one of them is waiting, further ones are dropped.</summary>
    WindowType Type { get; }

    WindowPriority Priority => WindowPriority.Menu;
}

/// <summary>Which of the waiting windows opens first. Equally important ones open in the order in which they were asked for.</summary>
public enum WindowPriority
{
    /// <summary>Events of the run itself, such as a new level or the end.</summary>
    Run,

    /// <summary>A person whom the hero has met.</summary>
    Encounter,

    /// <summary>The start or the result of a dungeon, a mini-game or a journey.</summary>
    Adventure,

    /// <summary>A window that the player opens from the HUD.</summary>
    Menu,
    Gift,

    /// <summary>Offers and the rating prompt, which can wait.</summary>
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
