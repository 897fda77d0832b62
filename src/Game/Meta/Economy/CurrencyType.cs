namespace Embermoor.Meta.Economy;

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
