using Embermoor.Core.Balance;
using Embermoor.Meta.Statistics;

namespace Embermoor.Meta.Offers;

public sealed partial class OfferManager
{
    private static bool IsAboutPurchase(OfferCondition condition) => condition.ActionType == ActionType.ItemBought;

    private bool CheckOfferConditions(IEnumerable<OfferCondition> conditions) => conditions.Hold(CheckCondition);

    private bool CheckCondition(OfferCondition condition)
    {
        var (id, expectsYes) = (condition.CompareId, condition.CompareCounter > 0);
        return condition.ActionType switch
        {
            ActionType.PlayerLevel => Compare(run.HeroLevel),
            ActionType.ItemBought => Compare(CountPurchases(id)),
            ActionType.AnyBuy => Compare(shop.TotalPurchasesCount),
            ActionType.BattlePass => battlePass.HasBoughtBattlePass == expectsYes,
            ActionType.ItemDressed => inventory.IsEquippedBy(id) == expectsYes,
            ActionType.ItemInInventory => !inventory.IsEquippedBy(id) && Compare(inventory.ItemCount(id)),
            ActionType.KilledBy => statistics.GetLastKilledByEnemyId() == id && Compare(statistics.GetCount(GameStatistics.KilledBy, id)),
            ActionType.OfferDiscard => Find(id) is { } offer && Compare(offer.DiscardCount),
            ActionType.Kill =>
                Compare(Math.Max(statistics.GetCount(GameStatistics.KillBoss, id), statistics.GetCount(GameStatistics.KillMonster, id))),
            _ => false,
        };

        bool Compare(long value) => condition.CompareType.CompareByType(value, condition.CompareCounter);
    }

    /// <param name="id">The id of a skin, an offer or a store product.</param>
    private int CountPurchases(string id)
    {
        if (skins.IsBought(id))
            return 1;

        return Find(id) is { BuyCount: not 0 } offer ? offer.BuyCount : shop.GetPurchaseCount(store.GetStoreProductId(id));
    }
}
