namespace Embermoor.Services.Monetisation.Adverts;

/// <summary>The feature that asks for an advert.</summary>
public enum AdvertisingPlacementType
{
    None, ShopCurrency, Safe, Scrolls, Fortune, CrystalPack, Energy, Engineer, Equipment, FinishBattle, FreeCurrency, LevelUp,
    Resurrection, ShopManager, TimeReward, Roulette, DungeonRestart, LocationMap, MercenaryAltar, MercenaryAltarBanner,
    MobWavesRestorHp, MobWavesDoubleReward, DailyQuests, DungeonTimer,
}

/// <summary>What the player gets for an advert.</summary>
public enum TypeReward
{
    Soft, Hard, MaterialsAndSoft, Chest, Energy, Unknown, Miss, ExtraLife, Amethyst, WeaponScroll, RingScroll, ArmorScroll, PetScroll,
    CommonKey, RareKey, FestivalCurrency, RouletteSpin, EquipmentUpgrade, DungeonRestart, LevelUp, FortuneTeller, CharacterHealing,
    BloodEssence, DungeonTimer,
}
