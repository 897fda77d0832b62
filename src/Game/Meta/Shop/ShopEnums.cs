namespace Embermoor.Meta.Shop;

/// <summary>
/// A section of the shop window. CoinPack sells gold, CrystalPack sells crystals, and SpecialPack sells packs whose content changes every
/// day.
/// </summary>
public enum ShopType { None = -1, ChestPack, PremiumChestPack, CoinPack, BattlePassPack, CrystalPack, SpecialPack, OffersPack, NoAds }

/// <summary>The kinds of chest keys. Old opens the iron chest and Rich the steel chest; the others open the premium chests.</summary>
public enum ChestKeyType { None, Old, Rich, Cube, Pyramid, Resist, Noble, Consumables }

/// <summary>How a chest or a special pack can be opened when it is due: for an advert or for free.</summary>
public enum ChestFreeOpenType { None, Ads, Free }

/// <summary>How a crystal pack is paid: with gold (Hard), with an advert, or not at all.</summary>
public enum CrystalOpenType { Hard, Ads, Free }

/// <summary>How a premium chest is sold: for real money (InApp) or for gold (Hard).</summary>
public enum ShopProductSellType { None, InApp, Hard }

public enum BuyButtonType { Free, Ads, Key, HardPrice }
public enum OfferViewColor { Yellow, Blue, Purple }
