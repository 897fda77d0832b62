namespace Embermoor.UI.Windows;

/// <summary>Asks for a window. Its class decides which one, so each window has a record of its own.</summary>
public interface IWindowData
{
    /// <summary>Of the window's template.</summary>
    string WindowName { get; }

    /// <summary>Decides how important it is.</summary>
    WindowType Type { get; }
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
