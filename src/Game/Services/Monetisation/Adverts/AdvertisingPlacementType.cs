namespace Embermoor.Services.Monetisation.Adverts;

/// <summary>
/// The feature that asks for an advert. Fortune is the fortune teller's wheel, and FreeCurrency the reward bubble on the HUD.
/// </summary>
public enum AdvertisingPlacementType
{
    None, ShopCurrency, Safe, Scrolls, Fortune, CrystalPack, Energy, Engineer, Equipment, FinishBattle, FreeCurrency, LevelUp,
    Resurrection, ShopManager, TimeReward, Roulette, DungeonRestart, LocationMap, MercenaryAltar, MercenaryAltarBanner,
    MobWavesRestorHp, MobWavesDoubleReward, DailyQuests, DungeonTimer,
}

/// <summary>
/// What the player gets for an advert. Soft is crystals, Hard is gold. Unknown is anything without a type of its own, and Miss means that
/// no reward is listed.
/// </summary>
public enum TypeReward
{
    Soft, Hard, MaterialsAndSoft, Chest, Energy, Unknown, Miss, ExtraLife, Amethyst, WeaponScroll, RingScroll, ArmorScroll, PetScroll,
    CommonKey, RareKey, FestivalCurrency, RouletteSpin, EquipmentUpgrade, DungeonRestart, LevelUp, FortuneTeller, CharacterHealing,
    BloodEssence, DungeonTimer,
}
