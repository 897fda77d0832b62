/*
 * Sells premium chests for gold, for keys or through the store, and opens them. The gold and key
 * sales hand Sell the result of their check and a function that pays and opens; the store sale
 * hands Purchase the opening alone. All three meet in OpenPremiumChest, which picks the reward,
 * grants it and then lowers the chest's guarantee count. The events for the dropped items follow
 * over the next frames, after the reward has been granted.
 */
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Services.Monetisation.Store;

namespace Embermoor.Meta.Shop;

public sealed partial class ShopManager
{
    /// <summary>
    /// Only InApp is ruled out here, so a chest with SellType None can also be bought if the price
    /// can be paid.
    /// </summary>
    public bool CanBuyPremiumChestPackForHard(PremiumChestPackData data) =>
        data.SellType != ShopProductSellType.InApp && CanPay(data.HardPrice);

    /// <summary>
    /// The keys must cover the whole batch: with a MultipleBuysCount of 10, nine keys are not
    /// enough.
    /// </summary>
    public bool CanBuyPremiumChestPackForKey(PremiumChestPackData data) =>
        CanBuyChestPackForKey(data.Key) && GetChestKeyAmount(data.Key) >= data.MultipleBuysCount;

    public bool TryToBuyPremiumChestPackForHard(PremiumChestPackData data, Action<PremiumChestPackData, RewardItems?>? callback) =>
        Sell(data, CanBuyPremiumChestPackForHard(data), () =>
        {
            Pay(data.HardPrice, CurrencySpendSource.PremiumChestPackPurchase, data.ID);
            return OpenPremiumChest(data, RewardAcquiringSource.Hard);
        }, callback);

    public bool TryToBuyPremiumChestPackForKey(PremiumChestPackData data, Action<PremiumChestPackData, RewardItems?>? callback) =>
        Sell(data, CanBuyPremiumChestPackForKey(data), () =>
        {
            // A negative amount takes keys away, one for each chest of the batch.
            AddChestKey(data.Key, -data.MultipleBuysCount);
            return OpenPremiumChest(data, RewardAcquiringSource.Key);
        }, callback);

    /// <summary>
    /// Purchase runs the opening only when the store reports success. On failure the callback gets
    /// the result and null.
    /// </summary>
    public void TryToBuyPremiumChestPackForReal(PremiumChestPackData data, Action<IapResult, RewardItems?>? callback) =>
        Purchase(data, () => OpenPremiumChest(data, RewardAcquiringSource.InApp), callback);

    /// <summary>For the view to call once its purchase through the store has succeeded.</summary>
    public void OnPremiumChestPackBought() => PushEvent(new BoughtHardInStoreEvent(PurchaseCurrencyKind.inapp));

    /// <summary>Unlike a plain chest's, the guarantee holds for good once it is reached.</summary>
    public void DecreasePremiumChestGuaranteedCount(PremiumChestPackData data) =>
        _state.GuaranteedCount[data.ID] = Math.Max(GetGuaranteedCount(data) - 1, 0);

    private RewardItems OpenPremiumChest(PremiumChestPackData data, RewardAcquiringSource source)
    {
        // The guarantee is checked before the count goes down, so this opening is judged by the
        // count that stood before it. The count falls by one for each call, not for each chest: a
        // batch of 10 moves it from 5 to 4.
        var reward = CanOpenChestPackWithGuaranteedReward(data)
            ? PremiumChestPackSystem.GetGuaranteedReward(data, data.MultipleBuysCount)
            : PremiumChestPackSystem.GetReward(data, data.MultipleBuysCount);
        GrantLoot(data, reward, source);
        DecreasePremiumChestGuaranteedCount(data);
        return reward;
    }

    private void GrantLoot(IChestData chest, RewardItems reward, RewardAcquiringSource source)
    {
        Grant(reward, source);
        // Not awaited, so the caller gets its reward without waiting for the events.
        SendLootBoxItemDroppedEventAsync(chest.ID, reward).Forget();
    }

    /// <summary>One event a frame.</summary>
    private async Task SendLootBoxItemDroppedEventAsync(string sourceId, RewardItems reward)
    {
        // Equipment comes first, then consumables, whose Background and LootKind fill the places
        // of rarity and type. The query is lazy and read across several frames, so the reward's
        // lists must not change until the last event is out.
        var drops = reward.Equipment.Select(item => (item.ID, Rarity: item.Rarity.ToString(), Type: item.Kind.ToString()))
            .Concat(reward.Consumables.Select(item => (item.ID, item.Background.ToString(), item.LootKind.ToString())));
        foreach (var (id, rarity, type) in drops)
        {
            var itemId = EquipmentDataConverter.GetItemIDWithoutRarityExtension(id, rarity);
            PushEvent(new LootBoxItemDroppedEvent(sourceId, itemId, rarity, type));
            await Frame.Next();
        }
    }
}
