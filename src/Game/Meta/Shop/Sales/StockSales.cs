using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Meta.Shop.Sales;

/// <summary>Sells crystal packs, whose stock refills with time, and special packs, whose content changes every day.</summary>
public sealed class StockSales(
    ShopState state, Till till, CrystalPackSystem crystals, SpecialPackSystem specials, TimeTool time,
    LazyDependency<IRewardedAdverts> adverts)
{
    public const long SpecialPackUpdatePeriod = TimeSpan.MillisecondsPerDay;

    private long Now => time.GetTimestamp().Value;

    /// <summary>
    /// How many times the crystal pack can be opened now. Adds the openings that have refilled since the last call; the time toward the
    /// next one then starts again from 0.
    /// </summary>
    public CrystalPackTimerData GetCrystalPackTimer(CrystalPackData data)
    {
        if (!state.CrystalPacTimerkData.TryGetValue(data.ID, out var stock))
            return state.CrystalPacTimerkData[data.ID] = new CrystalPackTimerData { AvailableCount = data.MaxOpen, Time = Now };

        var periods = (Now - stock.Time) / RefillPeriod(data);
        if (stock.AvailableCount < data.MaxOpen && periods >= 1)
            (stock.AvailableCount, stock.Time) = (Math.Clamp(stock.AvailableCount + periods, 0, data.MaxOpen), Now);

        return stock;
    }

    /// <summary>Milliseconds until an empty pack can be opened again; 0 while it has stock.</summary>
    public long TimeToRefillCrystalPack(CrystalPackData data) =>
        GetCrystalPackTimer(data) is { AvailableCount: < 1 } stock ? stock.Time + RefillPeriod(data) - Now : 0;

    public RewardItems GetCrystalPackReward(CrystalPackData data) => crystals.GetReward(data);

    /// <summary>Sells a crystal pack. If the pack costs an advert, the caller has to show the advert first.</summary>
    /// <param name="reward">The reward that the player was promised before the advert.</param>
    public bool TryToBuyCrystalPack(CrystalPackData data, Action<CrystalPackData, RewardItems?>? callback, RewardItems? reward = null)
    {
        reward ??= GetCrystalPackReward(data);
        if (data.OpenType == CrystalOpenType.Hard)
        {
            return till.Sell(data, till.CanPay(data.HardPrice), () =>
            {
                till.Pay(data.HardPrice, CurrencySpendSource.CrystalPackPurchase, data.ID);
                return till.Grant(reward, RewardAcquiringSource.Hard);
            }, callback);
        }

        var stock = GetCrystalPackTimer(data);
        return till.Sell(data, stock.AvailableCount > 0, () =>
        {
            (stock.AvailableCount, stock.Time) = (stock.AvailableCount - 1, Now);
            return till.Grant(reward, data.OpenType == CrystalOpenType.Ads ? RewardAcquiringSource.Ads : RewardAcquiringSource.Free);
        }, callback);
    }

    /// <summary>
    /// Milliseconds until the content of the special packs changes. Negative if that is due, but <see cref="UpdateSpecialPackTimer"/>
    /// wasn't called yet.
    /// </summary>
    public long TimeToUpdateSpecialPack() => state.SpecialPackTimer.Time + SpecialPackUpdatePeriod - Now;

    /// <summary>
    /// Once a day has passed, resets the content and the number of openings of all special packs. Each pack's new content is chosen at
    /// random when the pack is next used.
    /// </summary>
    public void UpdateSpecialPackTimer()
    {
        if (TimeToUpdateSpecialPack() > 0)
            return;

        state.SpecialPackTimer.Time = Now;
        state.SpecialPackTimer.Boxes.Clear();
    }

    public SpecialPackBox GetSpecialPackBox(SpecialPack pack) => pack.GetBox(GetCurrentBox(pack).BoxName);
    public int GetSpecialPackOpenCount(SpecialPack pack) => GetCurrentBox(pack).Count;
    public int GetSpecialPackOpensLeft(SpecialPack pack) => Math.Max(0, pack.Data.MaxOpen - GetSpecialPackOpenCount(pack));
    public void IncreaseSpecialPackOpenCount(SpecialPack pack) => GetCurrentBox(pack).Count++;
    public int SpecialPackPrice(SpecialPack pack) => pack.Cost.GetCost(Math.Min(GetSpecialPackOpenCount(pack), pack.Data.MaxOpen - 1));

    public bool CanBuySpecialPackForAds(SpecialPack pack) => IsFirstOpening(pack, ChestFreeOpenType.Ads);
    public bool CanBuySpecialPackForFree(SpecialPack pack) => IsFirstOpening(pack, ChestFreeOpenType.Free);
    public bool CanBuySpecialPackForHard(SpecialPack pack) => till.CanPay(SpecialPackPrice(pack));

    public bool TryToBuySpecialPackForFree(SpecialPack pack, Action<SpecialPack, RewardItems?>? callback) =>
        till.Sell(pack, CanBuySpecialPackForFree(pack), () => OpenBox(pack, RewardAcquiringSource.Free), callback);

    public bool TryToBuySpecialPackForHard(SpecialPack pack, Action<SpecialPack, RewardItems?>? callback) =>
        till.Sell(pack, CanBuySpecialPackForHard(pack), () =>
        {
            till.Pay(SpecialPackPrice(pack), CurrencySpendSource.SpecialPackPurchase, pack.Data.ID);
            return OpenBox(pack, RewardAcquiringSource.Hard);
        }, callback);

    /// <returns>Whether the advert has started.</returns>
    public bool TryToBuySpecialPackForAds(SpecialPack pack, Action<SpecialPack, RewardItems?>? callback)
    {
        if (!CanBuySpecialPackForAds(pack))
        {
            callback?.Invoke(pack, null);
            return false;
        }

        return adverts.Value!.TryToShowRewarded(
            AdvertisementManager.VideoRewarded,
            watched => till.Sell(pack, watched, () => OpenBox(pack, RewardAcquiringSource.Ads), callback),
            AdvertisingPlacementType.ShopManager, TypeReward.Unknown, 1);
    }

    private static long RefillPeriod(CrystalPackData data) => Math.Max(1, data.Time) * TimeSpan.MillisecondsPerHour;

    private bool IsFirstOpening(SpecialPack pack, ChestFreeOpenType way) => pack.Data.OpenType == way && GetSpecialPackOpenCount(pack) == 0;

    private SpecialPackCurrentBoxData GetCurrentBox(SpecialPack pack)
    {
        UpdateSpecialPackTimer();
        var boxes = state.SpecialPackTimer.Boxes;
        if (!boxes.TryGetValue(pack.Data.ID, out var current))
            boxes[pack.Data.ID] = current = new SpecialPackCurrentBoxData { BoxName = specials.GetRandomBox(pack) };

        // An update of the game may have removed today's box from the pack.
        if (!pack.Boxes.ContainsKey(current.BoxName))
            current.BoxName = specials.GetRandomBox(pack);

        return current;
    }

    private RewardItems OpenBox(SpecialPack pack, RewardAcquiringSource source)
    {
        var box = GetCurrentBox(pack);
        box.Count++;
        return till.Grant(specials.GetReward(pack, box.BoxName), source);
    }
}
