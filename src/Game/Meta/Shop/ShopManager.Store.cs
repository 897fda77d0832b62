using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Offers;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Services.Monetisation.Store;

namespace Embermoor.Meta.Shop;

// Purchases through the store. Each callback is called exactly once. One that gets no reward has to grant the purchase itself.
public sealed partial class ShopManager
{
    public event Action? OnPurchaseStarted;
    public event Action? OnNoAdsPurchaseStarted;
    public event Action? OnPurchased;

    /// <summary>Raised once, when the store has delivered its prices.</summary>
    public event Action? OnPricesUpdated;

    public event Action<string> PurchaseSucceeded
    {
        add => store.OnPurchaseSucceed += value;
        remove => store.OnPurchaseSucceed -= value;
    }

    public event Action<string> OnPurchaseFailed
    {
        add => store.OnPurchasingFailed += value;
        remove => store.OnPurchasingFailed -= value;
    }

    /// <summary>Whether the connection to the store is ready, so that products can be bought.</summary>
    public bool IsActive => store.IsInitialized;

    public int TotalPurchasesCount => _state.PurchasedProducts.Values.Sum();

    public int PurchasesCount(StoreEntity product) => GetPurchaseCount(store.GetStoreProductId(product.ProductStoreId ?? ""));
    public int GetPurchaseCount(string storeProductId) => _state.PurchasedProducts.GetValueOrDefault(storeProductId);
    public string GetCost(StoreEntity product) => store.GetPrice(product);
    public void RestorePurchase(Action<bool> callback) => store.RestorePurchase(callback);
    public bool IsFirstCoinPackBuy(StoreEntity pack) => !_state.PurchasedCoinPacks.Contains(pack.ID);

    /// <summary>The extra gold that the next purchase of this gold pack gives.</summary>
    public long GetCoinPackExtra(CoinPackData pack) => IsFirstCoinPackBuy(pack) ? pack.FirstBuyAdditionalReward : pack.InstantBuyReward;

    /// <summary>
    /// The products that the shop sells itself. Heroes, skins, the battle pass and the removal of adverts belong to their own managers.
    /// </summary>
    public IReadOnlyCollection<StoreEntity> GetStoreEntities() =>
    [
        .. CoinPackSystem.Packs.Values, .. PremiumChestPackSystem.Packs.Values, .. OfferPackSystem.Packs.Values,
        .. SubscriptionSystem.Packs.Values, .. products.MergeOfferDatas.Values,
    ];

    public void TryToPurchase(StoreEntity product, Action<IapResult>? callback) =>
        Purchase(product, () => null, (result, _) => callback?.Invoke(result));

    public void TryToBuyCoinPack(CoinPackData pack, Action<IapResult, RewardItems?>? callback) => Purchase(pack, () =>
    {
        var reward = GrantCoinPack(pack);
        PushEvent(new HardCurrencyBoughtEvent(reward.HardCurrency));
        return reward;
    }, callback);

    public void TryToBuyOfferPack(OfferPackData offer, Action<IapResult, RewardItems?>? callback) =>
        Purchase(offer, () => GrantOfferPack(offer), callback);

    /// <param name="reward">The equipment to grant. The store keeps its ids, in case the purchase ends after a restart.</param>
    public void TryToBuyMergePack(MergeOfferStoreEntity product, RewardItems reward, Action<IapResult, RewardItems?>? callback) =>
        Purchase(
            product, () => Till.Grant(reward, RewardAcquiringSource.InApp), callback,
            string.Join(',', reward.Equipment.Select(item => item.ID)));

    /// <param name="callback">Called with the product, whether it was bought, and if not, the error.</param>
    public void TryToBuyBattlePass(BattlePassStoreEntity pass, Action<BattlePassStoreEntity, bool, string?> callback) =>
        TryToPurchase(pass, result => callback(pass, result.IsSuccess, result.ErrorMessage));

    /// <inheritdoc cref="TryToBuyBattlePass"/>
    public void TryToBuyHero(HeroPriceData hero, Action<HeroPriceData, bool, string?> callback) =>
        TryToPurchase(hero, result => callback(hero, result.IsSuccess, result.ErrorMessage));

    /// <inheritdoc cref="TryToBuyBattlePass"/>
    public void TryToBuySkin(SkinData skin, Action<SkinData, bool, string?> callback) =>
        TryToPurchase(skin, result => callback(skin, result.IsSuccess, result.ErrorMessage));

    public void TryToBuyNoAd(NoAdsStoreEntity product, Action<IapResult> callback) => TryToPurchase(product, callback);

    private void Purchase(StoreEntity product, Func<RewardItems?> grant, Action<IapResult, RewardItems?>? callback, string? payload = null)
    {
        if (product is not MergeOfferStoreEntity)
            OnPurchaseStarted?.Invoke();

        if (product is NoAdsStoreEntity)
            OnNoAdsPurchaseStarted?.Invoke();

        store.Purchase(product, (in result) =>
        {
            if (result.IsSuccess)
                Complete(result, grant(), callback);
            else
                Fail(result, callback);
        }, payload);
    }

    private void Complete(IapResult result, RewardItems? reward, Action<IapResult, RewardItems?>? callback)
    {
        var product = result.StoreEntity;
        LogDebug($"Successfully purchased product '{product.ProductStoreId}'");
        CountPurchase(store.GetStoreProductId(product.ProductStoreId!));
        callback?.Invoke(result, reward);
        if (product is CoinPackData or OfferPackData or MergeOfferStoreEntity or SkinData)
            PushEvent(new BoughtHardInStoreEvent(PurchaseCurrencyKind.inapp));

        PushEvent(new InAppPurchaseCompletedEvent(result));
        OnPurchased?.Invoke();
    }

    private void Fail(IapResult result, Action<IapResult, RewardItems?>? callback)
    {
        LogDebug($"Failed to purchase: {result.ErrorMessage}");
        PushEvent(new InAppPurchaseFailedEvent(result));
        callback?.Invoke(result, null);
    }

    private RewardItems GrantCoinPack(CoinPackData pack)
    {
        var reward = CoinPackSystem.GetReward(pack, GetCoinPackExtra(pack));
        if (IsFirstCoinPackBuy(pack))
            _state.PurchasedCoinPacks.Add(pack.ID);

        return Till.Grant(reward, RewardAcquiringSource.InApp);
    }

    /// <summary>
    /// Grants an offer pack. Also pushes the event that counts against the offer's limit, even if the purchase ends after a restart.
    /// </summary>
    private RewardItems GrantOfferPack(OfferPackData offer)
    {
        var reward = Till.Grant(OfferPackSystem.GetReward(offer), RewardAcquiringSource.InApp);
        PushEvent(new OfferBoughtEvent(offer));
        return reward;
    }

    private void CountPurchase(string storeProductId)
    {
        _state.PurchasedProducts[storeProductId] = GetPurchaseCount(storeProductId) + 1;
        Save();
    }

    private void OnFirstPrices()
    {
        store.OnPricesUpdated -= OnFirstPrices;
        OnPricesUpdated?.Invoke();
    }
}
