namespace Embermoor.Meta.Economy;

/// <summary>
/// The player's currencies. HomewardBone is the wishbone, which pays for teleports on the map. FestivalCurrency and RecurringCurrency are
/// the stars and hunt tokens that buy the prizes of a festival or a recurring event.
/// </summary>
public enum CurrencyType
{
    /// <summary>Crystals, the common currency.</summary>
    Soft,

    /// <summary>Gold, the precious currency.</summary>
    Hard,

    /// <summary>Souls, which pay for hero levels.</summary>
    HeroProgress,

    Amethyst, FestivalCurrency, RecurringCurrency, BloodEssence, HomewardBone,
}

/// <summary>What a currency was spent on. Analytics reports contain these names.</summary>
public enum CurrencySpendSource
{
    HeroUpgrade, HeroPurchase, MercenaryAltarUpgrade, RouletteSpin, CrystalPackPurchase, ChestPackPurchase, PremiumChestPackPurchase,
    SpecialPackPurchase, ShopNPCSpawnPurchase, HeroTalentUpgrade, MobsWaveLoserOfferPurchase, MobsWaveWinnerOfferPurchase,
    AlchemyRecipePurchase, EquipmentUpgrade, TarotCardUpgrade, AlchemyRecipeCraftSpeedupPurchase, AlchemyStationPurchase,
    FestivalRewardPurchase, MapTeleportCurrencyPurchase, MapTeleportationToPositionPurchase, RecurringEventRewardPurchase, Resurrection,
    BattlePassNextLevelPurchase, HeroStatsUpgrade, MercenaryUpgrade, DungeonTimer,
}
