namespace Embermoor.Meta.Economy;

public enum CurrencyType
{
    /// <summary>The common money. Monsters drop it as crystals.</summary>
    Soft,

    /// <summary>The precious money. Monsters drop it as gold.</summary>
    Hard,

    /// <summary>Souls, which raise heroes.</summary>
    HeroProgress,

    Amethyst, FestivalCurrency, RecurringCurrency, BloodEssence, HomewardBone,
}

/// <summary>What money was spent on, as reports name it.</summary>
public enum CurrencySpendSource
{
    HeroUpgrade, HeroPurchase, MercenaryAltarUpgrade, RouletteSpin, CrystalPackPurchase, ChestPackPurchase, PremiumChestPackPurchase,
    SpecialPackPurchase, ShopNPCSpawnPurchase, HeroTalentUpgrade, MobsWaveLoserOfferPurchase, MobsWaveWinnerOfferPurchase,
    AlchemyRecipePurchase, EquipmentUpgrade, TarotCardUpgrade, AlchemyRecipeCraftSpeedupPurchase, AlchemyStationPurchase,
    FestivalRewardPurchase, MapTeleportCurrencyPurchase, MapTeleportationToPositionPurchase, RecurringEventRewardPurchase, Resurrection,
    BattlePassNextLevelPurchase, HeroStatsUpgrade, MercenaryUpgrade, DungeonTimer,
}
