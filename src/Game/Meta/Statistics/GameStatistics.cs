namespace Embermoor.Meta.Statistics;

/// <summary>
/// What is counted over a player's whole game. WatchAds counts all adverts, WatchRV only those for a reward. The numbers are part of saved
/// keys: add new members at the end.
/// </summary>
public enum GameStatistics
{
    KillMonster, KillBoss, UpgradeEquipment, UpgradeHero, UnlockHero, ArenaGames, ChestOpened, RouletteSpins, WatchAds, Level,
    MercenaryLevel, NpcSummoned, ItemDismantled, ItemUpgraded, StatsUpgraded, KilledBy, LogIn, ItemMerged, HardCurrencySpent,
    HardCurrencyBought, WatchRV, EnterDungeon, MercenaryRewardCollected, InAppPurchase, EquipmentCollected, LocalQuestFinished,
}
