/*
 * Grants store purchases that arrive with no callback waiting. OnSetup hooks
 * ApplyPostponedPurchaseReward to the store's OnPostponedPurchase. It turns the store's id into a
 * product, lets GrantPostponed pay that out by its type, counts the purchase, and raises
 * OnPostponedItemApplied for goods of other managers. An exception in the lookup or the grant ends
 * the work before the count, so a purchase is counted only after it has been granted.
 */
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Services.Monetisation.Store;

namespace Embermoor.Meta.Shop;

// Purchases without a waiting callback: paid before a crash, or restored.
public sealed partial class ShopManager
{
    /// <summary>
    /// Raised after a postponed purchase that another manager has granted. The argument is the store's product id for heroes and skins,
    /// else the one in the definitions.
    /// </summary>
    public event Action<string>? OnPostponedItemApplied;

    /// <summary>Grants a postponed purchase. Throws if it can't, so that the store delivers the purchase again at the next start.</summary>
    private void ApplyPostponedPurchaseReward(string storeProductId, string? payload)
    {
        // Both ids are needed: the product is found by the one from the definitions, but
        // CountPurchase takes the store's, because PurchasesCount looks purchases up by that.
        var productId = store.GetConfigProductId(storeProductId);
        LogDebug($"applying postponed purchase storeProductId='{storeProductId}', configProductId='{productId}'");
        IProductSource[] sources = [this, heroes.Value!, skins.Value!, noAds];
        // The first match wins, in the order of the sources. Battle passes are looked up last,
        // straight in the definitions, and by ID instead of ProductStoreId.
        var product = sources.SelectMany(source => source.GetStoreEntities()).FirstOrDefault(entity => entity.ProductStoreId == productId)
            ?? products.BattlePassPacks.FirstOrDefault(pass => pass.ID == productId)
            ?? throw new InvalidOperationException(
                $"No pack system containing pack with ProductStoreId={storeProductId} and configProductId={productId}");
        // Returns instead of throwing, so a plan delivered while a subscription is held gives no
        // reward and isn't counted.
        if (product is SubscriptionData && subscription.Value!.HasSubscription)
            return;

        GrantPostponed(product, payload);
        CountPurchase(storeProductId);
        if (product is HeroPriceData or SkinData)
            OnPostponedItemApplied?.Invoke(storeProductId);
        else if (product is BattlePassStoreEntity or SubscriptionData or NoAdsStoreEntity)
            OnPostponedItemApplied?.Invoke(productId);
    }

    private void GrantPostponed(StoreEntity product, string? payload)
    {
        switch (product)
        {
            // The same helper as in TryToBuyCoinPack, so the extra for a first buy is given and
            // used up here too.
            case CoinPackData coins:
                GrantCoinPack(coins);
                break;
            case OfferPackData offer:
                GrantOfferPack(offer);
                break;
            case PremiumChestPackData chest:
                PremiumChests.OpenPremiumChest(chest, RewardAcquiringSource.InApp);
                break;
            // What a merge offer gives was settled at the sale, so it is read from the payload
            // that TryToBuyMergePack handed to the store.
            case MergeOfferStoreEntity:
                Till.Grant(ReadMergeReward(payload), RewardAcquiringSource.InApp);
                break;
            case BattlePassStoreEntity:
                battlePass.Value!.ApplyDelayedPurchase(product.ID);
                break;
            case HeroPriceData hero:
                heroes.Value!.ApplyPostponedPurchase(hero);
                break;
            case SkinData:
                skins.Value!.ApplyPostponedPurchase(product);
                break;
            case SubscriptionData plan:
                Till.Grant(SubscriptionSystem.GetReward(plan), RewardAcquiringSource.InApp);
                subscription.Value!.ApplyPostponedPurchase(plan);
                break;
            case NoAdsStoreEntity pack:
                noAds.ApplyPostponedPurchase(pack);
                break;
            // A new kind of product needs its own case above, or its purchase ends here, neither
            // granted nor counted.
            default:
                throw new InvalidOperationException($"Nobody grants a {product.GetType().Name}");
        }
    }

    /// <summary>
    /// Reverses the comma-joined ids of TryToBuyMergePack: "a,b" becomes one of a and one of b. A
    /// single id that the catalogue lacks rejects the whole payload before anything is granted.
    /// </summary>
    private RewardItems ReadMergeReward(string? payload)
    {
        var ids = (payload ?? "").Split(',');
        return ids.All(Items.InventoryItemsData.ContainsKey)
            ? RewardItems.CreateRewardItems(Items, ids.Select(id => KeyValuePair.Create(id, 1)))
            : throw new InvalidOperationException($"A merge offer was bought for '{payload}', which is no item");
    }
}
