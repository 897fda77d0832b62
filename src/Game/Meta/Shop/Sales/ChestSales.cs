using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Meta.Shop.Sales;

/// <summary>Plain chests, opened by their timers, for keys, for gold and for adverts.</summary>
public sealed class ChestSales(
    ShopState state, Till till, ChestPackSystem packs, StockSales stock, TimeTool time, LazyDependency<IRewardedAdverts> adverts,
    EventManager events)
{
    private bool _discountAvailable;

    private long Now => time.GetTimestamp().Value;

    public int GetChestKeyAmount(ChestKeyType key) => state.ChestKeys.GetValueOrDefault(key);
    public void AddChestKey(ChestKeyType key, int amount) => state.ChestKeys[key] = GetChestKeyAmount(key) + amount;

    /// <summary>Milliseconds until the chest can be opened for free or for an advert; 0 if it can be opened now.</summary>
    public long TimeLeftToOpen(string chestId) => Math.Max(0, GetTimeToOpen(chestId) - Now);

    /// <summary>When the chest can next be opened for free or for an advert, in milliseconds since 1970.</summary>
    public long GetTimeToOpen(string chestId) => state.OpeningTime.GetValueOrDefault(chestId);
    public void SetTimeToOpen(string chestId, long timestamp) => state.OpeningTime[chestId] = timestamp;
    public static long ConvertPackTimeToMillisecond(ChestPackData data) => data.TimeDelay * TimeSpan.MillisecondsPerMinute;

    /// <summary>
    /// Turns the sale price of all chests on or off. Buying a chest for gold turns it on, and closing the view of the opened chest turns it
    /// off.
    /// </summary>
    public void SetDiscountAvailable(bool isAvailable) => _discountAvailable = isAvailable;

    public bool IsDiscountOnPack(ChestPackData data) => _discountAvailable || data.IsSale;
    public int ChestPackPrice(ChestPackData data) => IsDiscountOnPack(data) ? data.HardPriceSale : data.HardPrice;

    public bool CanBuyChestPackForFree(ChestPackData data) => data.FreeOpenType == ChestFreeOpenType.Free && TimeLeftToOpen(data.ID) < 1;
    public bool CanBuyChestPackForAds(ChestPackData data) => data.FreeOpenType == ChestFreeOpenType.Ads && TimeLeftToOpen(data.ID) < 1;
    public bool CanBuyChestPackForKey(ChestKeyType key) => key != ChestKeyType.None && GetChestKeyAmount(key) > 0;
    public bool CanBuyChestPackForHard(ChestPackData data) => till.CanPay(ChestPackPrice(data));

    /// <summary>How many times the player can open the chest now without paying gold or watching an advert.</summary>
    public int PackAvailableForPurchase(ChestPackData data) => (CanBuyChestPackForFree(data) ? 1 : 0) + GetChestKeyAmount(data.Key);

    public int TotalPackAvailableForPurchase() => packs.Packs.Values.Sum(PackAvailableForPurchase);

    /// <summary>How many openings are left before the one whose rewards are chosen from the chest's guaranteed rewards.</summary>
    public int GetGuaranteedCount(IChestData data) => state.GuaranteedCount.GetValueOrDefault(data.ID, data.GuaranteedCount);

    public bool CanOpenChestPackWithGuaranteedReward(IChestData data) => data.GuaranteedCount >= 1 && GetGuaranteedCount(data) == 0;

    /// <summary>Counts an opening toward the one with guaranteed rewards. After that one, the count starts again.</summary>
    public void DecreaseGuaranteedCount(ChestPackData data) =>
        state.GuaranteedCount[data.ID] = GetGuaranteedCount(data) is > 0 and var left ? left - 1 : data.GuaranteedCount;

    public bool TryToBuyChestPackFree(ChestPackData data, Action<ChestPackData, RewardItems?>? callback) =>
        till.Sell(data, CanBuyChestPackForFree(data), () =>
        {
            RestartChestTimer(data);
            return OpenChest(data, RollChest(data), RewardAcquiringSource.Free);
        }, callback);

    public bool TryToBuyChestPackForKey(ChestPackData data, Action<ChestPackData, RewardItems?>? callback) =>
        till.Sell(data, CanBuyChestPackForKey(data.Key), () =>
        {
            AddChestKey(data.Key, -1);
            return OpenChest(data, RollChest(data), RewardAcquiringSource.Key);
        }, callback);

    public bool TryToBuyChestPackForHard(ChestPackData data, Action<ChestPackData, RewardItems?>? callback) =>
        till.Sell(data, CanBuyChestPackForHard(data), () =>
        {
            till.Pay(ChestPackPrice(data), CurrencySpendSource.ChestPackPurchase, data.ID);
            _discountAvailable = true;
            return OpenChest(data, RollChest(data), RewardAcquiringSource.Hard);
        }, callback);

    /// <param name="forceBuy">Opens the chest whatever its timer says, and doesn't restart the timer.</param>
    /// <returns>Whether the advert has started.</returns>
    public bool TryToBuyChestPackForAds(ChestPackData data, Action<ChestPackData, RewardItems?>? callback, bool forceBuy = false)
    {
        if (!forceBuy && !CanBuyChestPackForAds(data))
        {
            callback?.Invoke(data, null);
            return false;
        }

        var reward = RollChest(data);
        return adverts.Value!.TryToShowRewarded(
            AdvertisementManager.VideoRewarded, watched => till.Sell(data, watched, Open, callback), AdvertisingPlacementType.None,
            TypeReward.Chest, 1);

        RewardItems Open()
        {
            if (!forceBuy)
                RestartChestTimer(data);

            return OpenChest(data, reward, RewardAcquiringSource.Ads);
        }
    }

    /// <summary>Opens a chest for an advert, whatever the chest's timer says. A special pack limits how many times a day.</summary>
    public bool TryToBuyExtraChestForAds(ChestPackData data, SpecialPack limit, Action<ChestPackData, RewardItems?>? callback)
    {
        if (stock.GetSpecialPackOpensLeft(limit) > 0)
            return TryToBuyChestPackForAds(data, OnOpened, forceBuy: true);

        callback?.Invoke(data, null);
        return false;

        void OnOpened(ChestPackData chest, RewardItems? reward)
        {
            if (reward != null)
                stock.IncreaseSpecialPackOpenCount(limit);

            callback?.Invoke(chest, reward);
        }
    }

    private RewardItems RollChest(ChestPackData data) =>
        CanOpenChestPackWithGuaranteedReward(data) ? packs.GetGuaranteedReward(data) : packs.GetReward(data);

    private RewardItems OpenChest(ChestPackData data, RewardItems reward, RewardAcquiringSource source)
    {
        till.GrantLoot(data, reward, source);
        DecreaseGuaranteedCount(data);
        events.PushEvent(new ChestOpenedEvent(data.ID, data.Count));
        return reward;
    }

    private void RestartChestTimer(ChestPackData data) => SetTimeToOpen(data.ID, Now + ConvertPackTimeToMillisecond(data));
}
