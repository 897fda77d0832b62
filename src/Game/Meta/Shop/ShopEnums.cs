namespace Embermoor.Meta.Shop;

/// <summary>A section of the shop window.</summary>
public enum ShopType { None = -1, ChestPack, PremiumChestPack, CoinPack, BattlePassPack, CrystalPack, SpecialPack, OffersPack, NoAds }

public enum ChestKeyType { None, Old, Rich, Cube, Pyramid, Resist, Noble, Consumables }

/// <summary>How a chest or a special pack can be opened when it is due: for an advert or for free.</summary>
public enum ChestFreeOpenType { None, Ads, Free }

public enum CrystalOpenType { Hard, Ads, Free }
public enum ShopProductSellType { None, InApp, Hard }
public enum BuyButtonType { Free, Ads, Key, HardPrice }
public enum OfferViewColor { Yellow, Blue, Purple }
