/*
 * Gives the rest of the game one entry to the sales of chests, keys, crystal packs and special
 * packs. Calls are passed on to StockSales, ChestSales and PremiumChestSales, which work on this
 * manager's state and share one Till for payments and rewards. These objects are built on first
 * use and build each other as needed. Only the sale of a premium chest for real money is put
 * together here, because it has to pass through the store.
 */
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Meta.Shop.Sales;
using Embermoor.Services.Monetisation.Store;

namespace Embermoor.Meta.Shop;

// What is sold for gold, keys and adverts, or given by a timer. The called classes describe each method.
public sealed partial class ShopManager
{
    /// <summary>
    /// Takes its value from StockSales, so the period is set in one place.
    /// </summary>
    public const long SpecialPackUpdatePeriod = StockSales.SpecialPackUpdatePeriod;

    /// <summary>
    /// Built on first use and then kept. Grants for store purchases, such as gold packs and offers,
    /// go through this same till.
    /// </summary>
    private Till Till => field ??= new Till(StateProvider, currencies, rewards, EventManager);
    /// <summary>
    /// The constructor receives the state and the pack systems as they are at first use. Nothing
    /// may touch this before the state exists and OnSetup has built the systems.
    /// </summary>
    private StockSales Stock => field ??= new StockSales(_state, Till, CrystalPackSystem, SpecialPackSystem, time, adverts);
    private ChestSales Chests => field ??= new ChestSales(_state, Till, ChestPackSystem, Stock, time, adverts, EventManager);
    /// <summary>
    /// Needs Chests, which needs Stock, so the first use of this property can build all four
    /// objects, the till included.
    /// </summary>
    private PremiumChestSales PremiumChests => field ??= new PremiumChestSales(_state, Till, PremiumChestPackSystem, Chests);

    public int GetChestKeyAmount(ChestKeyType key) => Chests.GetChestKeyAmount(key);
    /// <summary>
    /// A negative amount takes keys away, as the sale of a premium chest for keys does.
    /// </summary>
    public void AddChestKey(ChestKeyType key, int amount) => Chests.AddChestKey(key, amount);

    /// <summary>The level from which on a key opens a chest.</summary>
    public int GetUnlockLevel(ChestKeyType key) => ChestPackSystem.Packs.Values
        .Where(chest => chest.Key == key).Select(chest => chest.UnlockLevel)
        .Concat(PremiumChestPackSystem.Packs.Values.Where(chest => chest.Key == key).Select(chest => chest.RequiredLevel))
        .DefaultIfEmpty().Min();

    public long TimeLeftToOpen(string chestId) => Chests.TimeLeftToOpen(chestId);
    public long GetTimeToOpen(string chestId) => Chests.GetTimeToOpen(chestId);
    /// <summary>
    /// LimitWaits also writes through this, to put back an opening time that it has limited.
    /// </summary>
    public void SetTimeToOpen(string chestId, long timestamp) => Chests.SetTimeToOpen(chestId, timestamp);
    /// <summary>
    /// Static because it needs nothing but the chest's definition. LimitWaits passes the result to
    /// time.Limit together with the chest's saved opening time.
    /// </summary>
    public static long ConvertPackTimeToMillisecond(ChestPackData data) => ChestSales.ConvertPackTimeToMillisecond(data);
    public void SetDiscountAvailable(bool isAvailable) => Chests.SetDiscountAvailable(isAvailable);
    public bool IsDiscountOnPack(ChestPackData data) => Chests.IsDiscountOnPack(data);
    public int ChestPackPrice(ChestPackData data) => Chests.ChestPackPrice(data);
    public bool CanBuyChestPackForFree(ChestPackData data) => Chests.CanBuyChestPackForFree(data);
    public bool CanBuyChestPackForAds(ChestPackData data) => Chests.CanBuyChestPackForAds(data);
    public bool CanBuyChestPackForKey(ChestKeyType key) => Chests.CanBuyChestPackForKey(key);
    public bool CanBuyChestPackForHard(ChestPackData data) => Chests.CanBuyChestPackForHard(data);
    public int PackAvailableForPurchase(ChestPackData data) => Chests.PackAvailableForPurchase(data);
    public int TotalPackAvailableForPurchase() => Chests.TotalPackAvailableForPurchase();
    /// <summary>
    /// Takes IChestData, so it serves plain and premium chests alike, as does the check below.
    /// </summary>
    public int GetGuaranteedCount(IChestData data) => Chests.GetGuaranteedCount(data);
    public bool CanOpenChestPackWithGuaranteedReward(IChestData data) => Chests.CanOpenChestPackWithGuaranteedReward(data);
    /// <summary>
    /// For plain chests only. Premium chests count down through
    /// DecreasePremiumChestGuaranteedCount, because their guarantee follows another rule.
    /// </summary>
    public void DecreaseGuaranteedCount(ChestPackData data) => Chests.DecreaseGuaranteedCount(data);

    /// <summary>
    /// As in the other sales here, the returned value answers at once, while the reward goes to the
    /// callback, or null if nothing was bought.
    /// </summary>
    public bool TryToBuyChestPackFree(ChestPackData data, Action<ChestPackData, RewardItems?>? callback) =>
        Chests.TryToBuyChestPackFree(data, callback);

    public bool TryToBuyChestPackForKey(ChestPackData data, Action<ChestPackData, RewardItems?>? callback) =>
        Chests.TryToBuyChestPackForKey(data, callback);

    public bool TryToBuyChestPackForHard(ChestPackData data, Action<ChestPackData, RewardItems?>? callback) =>
        Chests.TryToBuyChestPackForHard(data, callback);

    public bool TryToBuyChestPackForAds(ChestPackData data, Action<ChestPackData, RewardItems?>? callback, bool forceBuy = false) =>
        Chests.TryToBuyChestPackForAds(data, callback, forceBuy);

    /// <summary>
    /// Takes two packs: data is the chest to open, and limit is a special pack, whose opens are
    /// counted by Stock and not by the chest's own timer.
    /// </summary>
    public bool TryToBuyExtraChestForAds(ChestPackData data, SpecialPack limit, Action<ChestPackData, RewardItems?>? callback) =>
        Chests.TryToBuyExtraChestForAds(data, limit, callback);

    public bool CanBuyPremiumChestPackForHard(PremiumChestPackData data) => PremiumChests.CanBuyPremiumChestPackForHard(data);
    public bool CanBuyPremiumChestPackForKey(PremiumChestPackData data) => PremiumChests.CanBuyPremiumChestPackForKey(data);

    public bool TryToBuyPremiumChestPackForHard(PremiumChestPackData data, Action<PremiumChestPackData, RewardItems?>? callback) =>
        PremiumChests.TryToBuyPremiumChestPackForHard(data, callback);

    public bool TryToBuyPremiumChestPackForKey(PremiumChestPackData data, Action<PremiumChestPackData, RewardItems?>? callback) =>
        PremiumChests.TryToBuyPremiumChestPackForKey(data, callback);

    public void DecreasePremiumChestGuaranteedCount(PremiumChestPackData data) => PremiumChests.DecreasePremiumChestGuaranteedCount(data);

    /// <summary>
    /// Returns nothing, unlike the sales for gold and keys, because the outcome is known only when
    /// the store answers. The chest is opened on success alone, then the purchase is counted, and
    /// then the callback runs. Complete pushes no BoughtHardInStoreEvent for a premium chest, which
    /// is why OnPremiumChestPackBought exists.
    /// </summary>
    public void TryToBuyPremiumChestPackForReal(PremiumChestPackData data, Action<IapResult, RewardItems?>? callback) =>
        Purchase(data, () => PremiumChests.OpenPremiumChest(data, RewardAcquiringSource.InApp), callback);

    /// <summary>Reports a premium chest that was paid in the store. The view has to call this once the purchase has succeeded.</summary>
    public void OnPremiumChestPackBought() => PushEvent(new BoughtHardInStoreEvent(PurchaseCurrencyKind.inapp));

    public CrystalPackTimerData GetCrystalPackTimer(CrystalPackData data) => Stock.GetCrystalPackTimer(data);
    public long TimeToRefillCrystalPack(CrystalPackData data) => Stock.TimeToRefillCrystalPack(data);
    public RewardItems GetCrystalPackReward(CrystalPackData data) => Stock.GetCrystalPackReward(data);

    /// <summary>
    /// A caller that already holds a reward, such as one from GetCrystalPackReward, can pass it in.
    /// With null, StockSales has to work the reward out itself.
    /// </summary>
    public bool TryToBuyCrystalPack(CrystalPackData data, Action<CrystalPackData, RewardItems?>? callback, RewardItems? reward = null) =>
        Stock.TryToBuyCrystalPack(data, callback, reward);

    public long TimeToUpdateSpecialPack() => Stock.TimeToUpdateSpecialPack();
    /// <summary>
    /// Tick doesn't call this, as it deals with the timers of offers alone.
    /// </summary>
    public void UpdateSpecialPackTimer() => Stock.UpdateSpecialPackTimer();
    public SpecialPackBox GetSpecialPackBox(SpecialPack pack) => Stock.GetSpecialPackBox(pack);
    public int GetSpecialPackOpenCount(SpecialPack pack) => Stock.GetSpecialPackOpenCount(pack);
    public int GetSpecialPackOpensLeft(SpecialPack pack) => Stock.GetSpecialPackOpensLeft(pack);
    public void IncreaseSpecialPackOpenCount(SpecialPack pack) => Stock.IncreaseSpecialPackOpenCount(pack);
    public int SpecialPackPrice(SpecialPack pack) => Stock.SpecialPackPrice(pack);
    /// <summary>
    /// Each way to open a special pack has its own check, here for an advert, for free and for
    /// gold. The three TryToBuySpecialPack methods below match them.
    /// </summary>
    public bool CanBuySpecialPackForAds(SpecialPack pack) => Stock.CanBuySpecialPackForAds(pack);
    public bool CanBuySpecialPackForFree(SpecialPack pack) => Stock.CanBuySpecialPackForFree(pack);
    public bool CanBuySpecialPackForHard(SpecialPack pack) => Stock.CanBuySpecialPackForHard(pack);

    public bool TryToBuySpecialPackForFree(SpecialPack pack, Action<SpecialPack, RewardItems?>? callback) =>
        Stock.TryToBuySpecialPackForFree(pack, callback);

    public bool TryToBuySpecialPackForHard(SpecialPack pack, Action<SpecialPack, RewardItems?>? callback) =>
        Stock.TryToBuySpecialPackForHard(pack, callback);

    public bool TryToBuySpecialPackForAds(SpecialPack pack, Action<SpecialPack, RewardItems?>? callback) =>
        Stock.TryToBuySpecialPackForAds(pack, callback);
}
