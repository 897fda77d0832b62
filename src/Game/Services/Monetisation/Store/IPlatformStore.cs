using Embermoor.Meta.Shop;

namespace Embermoor.Services.Monetisation.Store;

/// <summary>An outside store that takes the payments. All callbacks come on the main thread, in a later frame than the call.</summary>
public interface IPlatformStore
{
    /// <summary>True while the player is looking at the checkout. He may take as long as he likes.</summary>
    bool IsWaitingForPlayer { get; }

    /// <summary>What the player can spend, if the store has a currency of its own. Null if it takes money.</summary>
    int? Balance => null;

    /// <param name="catalogue">The products by the store's product id.</param>
    /// <param name="onDone">Gets the reason if the store isn't available, otherwise null.</param>
    /// <param name="onDelivered">Gets purchases that no request waits for: those still pending from before, and restored ones.</param>
    void Initialize(
        IReadOnlyDictionary<string, StoreEntity> catalogue, Action<PurchaseFailureReason?> onDone, Action<StoreProduct> onDelivered);

    StoreProduct? GetProduct(string storeProductId);

    /// <summary>
    /// Asks the player to pay for a product. The completed purchase is delivered again at every start until <see cref="ConfirmPending"/> is
    /// called for it.
    /// </summary>
    void StartPurchase(string storeProductId, string? payload, Action<StoreProduct> onCompleted, Action<PurchaseFailureReason> onFailed);

    void ConfirmPending(StoreProduct product);

    /// <summary>Delivers permanent purchases again, each with a new transaction id.</summary>
    void Restore(Action<bool> onDone);
}

/// <summary>A product of the store. With a transaction id it also stands for one purchase of that product.</summary>
public sealed record StoreProduct(string Id, ProductType Type, decimal Price, string PriceText, string CurrencyCode, bool IsAvailable)
{
    public string StoreSpecificId => Id;
    public string? TransactionId { get; init; }
    public string? Receipt { get; init; }
    public string? Payload { get; init; }
}

public enum ProductType { Consumable, Subscription }

public enum PurchaseFailureReason
{
    PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined,
    DuplicateTransaction, Unknown,
}
