using Embermoor.Core.Startup;
using Embermoor.Meta.Heroes;
using Embermoor.Services.Monetisation.Store;

namespace Embermoor.Meta.Shop;

/// <summary>The shop has no packs or chests yet. It sells what other managers grant: heroes, skins and the end of adverts.</summary>
public sealed class ShopManager : Manager
{
    private readonly IIapManager _store;
    private readonly LazyDependency<HeroesManager> _heroes;
    private readonly LazyDependency<HeroesSkinsManager> _skins;
    private readonly NoAdsManager _noAds;

    public ShopManager(
        IStateProvider state, ILog log, EventManager eventManager, IIapManager store, LazyDependency<HeroesManager> heroes,
        LazyDependency<HeroesSkinsManager> skins, NoAdsManager noAds)
        : base(state, log, eventManager)
    {
        (_store, _heroes, _skins, _noAds) = (store, heroes, skins, noAds);
        store.OnPostponedPurchase += ApplyPostponedPurchaseReward;
    }

    public event Action? OnNoAdsPurchaseStarted;

    public event Action<string> PurchaseSucceeded
    {
        add => _store.OnPurchaseSucceed += value;
        remove => _store.OnPurchaseSucceed -= value;
    }

    public event Action<string> OnPurchaseFailed
    {
        add => _store.OnPurchasingFailed += value;
        remove => _store.OnPurchasingFailed -= value;
    }

    /// <param name="callback">Gets the product, whether it was bought, and why not.</param>
    public void TryToBuyHero(HeroPriceData hero, Action<HeroPriceData, bool, string?> callback) =>
        _store.Purchase(hero, (in result) => callback(hero, result.IsSuccess, result.ErrorMessage));

    /// <param name="callback">Gets the product, whether it was bought, and why not.</param>
    public void TryToBuySkin(SkinData skin, Action<SkinData, bool, string?> callback) =>
        _store.Purchase(skin, (in result) => callback(skin, result.IsSuccess, result.ErrorMessage));

    public void TryToBuyNoAd(NoAdsStoreEntity product, Action<IapResult> callback)
    {
        OnNoAdsPurchaseStarted?.Invoke();
        _store.Purchase(product, (in result) => callback(result));
    }

    public void RestorePurchase(Action<bool> callback) => _store.RestorePurchase(callback);

    public void AddChestKey(ChestKeyType key, int amount) => Log.LogError($"{amount} chest keys '{key}' are lost: The shop is closed");

    public override void Dispose() => _store.OnPostponedPurchase -= ApplyPostponedPurchaseReward;

    private void ApplyPostponedPurchaseReward(string storeProductId, string? payload)
    {
        var productId = _store.GetConfigProductId(storeProductId);
        if (Find(_heroes.Value!) is HeroPriceData hero)
            _heroes.Value!.ApplyPostponedPurchase(hero);
        else if (Find(_skins.Value!) is { } skin)
            _skins.Value!.ApplyPostponedPurchase(skin);
        else if (Find(_noAds) is NoAdsStoreEntity noAds)
            _noAds.ApplyPostponedPurchase(noAds);
        else
            throw new InvalidOperationException(
                $"No pack system containing pack with ProductStoreId={storeProductId} and configProductId={productId}");

        StoreEntity? Find(IProductSource source) => source.GetStoreEntities().FirstOrDefault(entity => entity.ProductStoreId == productId);
    }
}
