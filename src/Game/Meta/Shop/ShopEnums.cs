namespace Embermoor.Meta.Shop;

/// <summary>A section of the shop window.</summary>
public enum ShopType { None = -1, ChestPack, PremiumChestPack, CoinPack, BattlePassPack, CrystalPack, SpecialPack, OffersPack, NoAds }

public enum ChestKeyType { None, Old, Rich, Cube, Pyramid, Resist, Noble, Consumables }

/// <summary>What an opening costs once its wait is over.</summary>
public enum ChestFreeOpenType { None, Ads, Free }

public enum CrystalOpenType { Hard, Ads, Free }
public enum ShopProductSellType { None, InApp, Hard }
public enum BuyButtonType { Free, Ads, Key, HardPrice }
public enum OfferViewColor { Yellow, Blue, Purple }
