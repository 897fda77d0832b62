/*
 * Sells premium chests for gold or keys, with one payment for all the chests of a purchase. Both
 * TryToBuy methods give Till.Sell a check and a delegate, which runs only if the check passes,
 * takes the payment and calls OpenPremiumChest. Keys and the guaranteed count are read through
 * ChestSales, while the lowered count is written here, so both classes need the same ShopState.
 */
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Shop.Packs;

namespace Embermoor.Meta.Shop.Sales;

/// <summary>Premium chests, opened for keys, for gold and through the store.</summary>
public sealed class PremiumChestSales(ShopState state, Till till, PremiumChestPackSystem packs, ChestSales chests)
{
    public bool CanBuyPremiumChestPackForHard(PremiumChestPackData data) =>
        data.SellType != ShopProductSellType.InApp && till.CanPay(data.HardPrice);

    /// <summary>
    /// The first check also rejects ChestKeyType.None, which the comparison alone would let through
    /// for a MultipleBuysCount of 0.
    /// </summary>
    public bool CanBuyPremiumChestPackForKey(PremiumChestPackData data) =>
        chests.CanBuyChestPackForKey(data.Key) && chests.GetChestKeyAmount(data.Key) >= data.MultipleBuysCount;

    public bool TryToBuyPremiumChestPackForHard(PremiumChestPackData data, Action<PremiumChestPackData, RewardItems?>? callback) =>
        till.Sell(data, CanBuyPremiumChestPackForHard(data), () =>
        {
            till.Pay(data.HardPrice, CurrencySpendSource.PremiumChestPackPurchase, data.ID);
            return OpenPremiumChest(data, RewardAcquiringSource.Hard);
        }, callback);

    public bool TryToBuyPremiumChestPackForKey(PremiumChestPackData data, Action<PremiumChestPackData, RewardItems?>? callback) =>
        till.Sell(data, CanBuyPremiumChestPackForKey(data), () =>
        {
            chests.AddChestKey(data.Key, -data.MultipleBuysCount);
            return OpenPremiumChest(data, RewardAcquiringSource.Key);
        }, callback);

    /// <summary>
    /// Counts an opening toward those with guaranteed rewards. Unlike with a plain chest, all later openings are guaranteed once the count
    /// is 0.
    /// </summary>
    public void DecreasePremiumChestGuaranteedCount(PremiumChestPackData data) =>
        state.GuaranteedCount[data.ID] = Math.Max(chests.GetGuaranteedCount(data) - 1, 0);

    public RewardItems OpenPremiumChest(PremiumChestPackData data, RewardAcquiringSource source)
    {
        // Decided once for the whole purchase, and before the count is lowered: with a
        // GuaranteedCount of 2, the first two purchases are normal and the third is guaranteed.
        var reward = chests.CanOpenChestPackWithGuaranteedReward(data)
            ? packs.GetGuaranteedReward(data, data.MultipleBuysCount)
            : packs.GetReward(data, data.MultipleBuysCount);
        till.GrantLoot(data, reward, source);
        // Lowers the count by 1 for each purchase, however many chests it opens.
        DecreasePremiumChestGuaranteedCount(data);
        return reward;
    }
}
