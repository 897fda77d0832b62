namespace Embermoor.UI.Windows;

/// <summary>A request to open a window, with the data for it. Each window has its own class of requests.</summary>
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
    /// <summary>What happens in the fight itself: the choice of an ability at a new level, and the end of the game's story.</summary>
    Run,

    /// <summary>Windows of a person whom the hero has met, such as a merchant or a visitor.</summary>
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
