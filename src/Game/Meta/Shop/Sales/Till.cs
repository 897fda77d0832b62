using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Shop.Packs;

namespace Embermoor.Meta.Shop.Sales;

/// <summary>Takes payments in gold and grants what the player has bought in the shop.</summary>
public sealed class Till(IStateProvider saves, CurrencyManager currencies, IRewardGiver rewards, EventManager events)
{
    private const string Placement = "store_purchased";

    public bool CanPay(long gold) => currencies.CanSpend(CurrencyType.Hard, gold);

    public void Pay(long gold, CurrencySpendSource kind, string packId) =>
        currencies.TryToSpendCurrency(CurrencyType.Hard, gold, kind, packId);

    public RewardItems Grant(RewardItems reward, RewardAcquiringSource source)
    {
        rewards.ApplyReward(reward, Placement, source);
        return reward;
    }

    /// <param name="buy">Takes the payment and grants.</param>
    public bool Sell<TPack>(TPack pack, bool isAllowed, Func<RewardItems> buy, Action<TPack, RewardItems?>? callback)
    {
        if (!isAllowed)
        {
            callback?.Invoke(pack, null);
            return false;
        }

        saves.SaveTogether(() =>
        {
            var reward = buy();
            callback?.Invoke(pack, reward);
        });
        return true;
    }

    /// <summary>Grants the content of a chest, and pushes an event for each piece of equipment and each potion in it.</summary>
    public void GrantLoot(IChestData chest, RewardItems reward, RewardAcquiringSource source)
    {
        Grant(reward, source);
        SendLootBoxItemDroppedEventAsync(chest.ID, reward).Forget();
    }

    /// <summary>Pushes an event for each item from a chest, one per frame.</summary>
    private async Task SendLootBoxItemDroppedEventAsync(string sourceId, RewardItems reward)
    {
        var drops = reward.Equipment.Select(item => (item.ID, Rarity: item.Rarity.ToString(), Type: item.Kind.ToString()))
            .Concat(reward.Consumables.Select(item => (item.ID, item.Background.ToString(), item.LootKind.ToString())));
        foreach (var (id, rarity, type) in drops)
        {
            var itemId = EquipmentDataConverter.GetItemIDWithoutRarityExtension(id, rarity);
            events.PushEvent(new LootBoxItemDroppedEvent(sourceId, itemId, rarity, type));
            await Frame.Next();
        }
    }
}
