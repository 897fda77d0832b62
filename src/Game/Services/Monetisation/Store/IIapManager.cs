using Embermoor.Meta.Shop;

namespace Embermoor.Services.Monetisation.Store;

/// <summary>
/// Sells through the store. Callers only grant: whatever they change in a <see cref="PurchaseCallback"/> or in
/// <see cref="OnPostponedPurchase"/> is saved as one with the transaction, and only then confirmed to the store.
/// A grant that throws leaves the purchase pending, and the next start delivers it again.
/// </summary>
public interface IIapManager
{
    event Action? OnPricesUpdated;

    /// <summary>
    /// Raised for a purchase that no caller waits for, because it was paid before a crash or restored. Gets the store's product id and the
    /// purchase's payload.
    /// </summary>
    event Action<string, string?>? OnPostponedPurchase;

    /// <summary>Raised when a purchase has succeeded, with the product's <see cref="StoreEntity.ProductStoreId"/>.</summary>
    event Action<string>? OnPurchaseSucceed;

    /// <summary>Raised when a purchase has failed, with the product's <see cref="StoreEntity.ProductStoreId"/>.</summary>
    event Action<string>? OnPurchasingFailed;

    bool IsInitialized { get; }

    /// <summary>Hands the catalogue to the store, and doesn't wait for its answer.</summary>
    Task PostInit();

    /// <param name="callback">Called exactly once; inside this call if the purchase can't begin.</param>
    /// <param name="payload">What a postponed grant must know beyond the product, such as a reward that was picked beforehand.</param>
    void Purchase(StoreEntity entity, PurchaseCallback? callback, string? payload = null);

    /// <summary>Asks the store for permanent purchases. They are delivered through <see cref="OnPostponedPurchase"/>.</summary>
    /// <param name="callback">Called exactly once: with true if the store has answered.</param>
    void RestorePurchase(Action<bool>? callback);

    StoreProduct? GetProduct(StoreEntity entity);

    /// <summary>Whether the player has enough to buy this now. Always true if the store takes money.</summary>
    bool CanAfford(StoreEntity entity);

    /// <summary>The price as a text to display. For calculations use <see cref="StoreProduct.Price"/>.</summary>
    string GetPrice(StoreEntity entity);

    string GetStoreProductId(string productId);
    string GetConfigProductId(string productStoreId);
}

/// <summary>A manager that has something to sell. Entities without a store id stay out of the catalogue.</summary>
public interface IProductSource
{
    IReadOnlyCollection<StoreEntity> GetStoreEntities();
}
