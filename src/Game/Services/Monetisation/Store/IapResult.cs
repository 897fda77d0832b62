using Embermoor.Meta.Shop;

namespace Embermoor.Services.Monetisation.Store;

public delegate void PurchaseCallback(in IapResult result);

/// <summary>How a purchase ended.</summary>
public readonly record struct IapResult
{
    public IapResult(StoreEntity storeEntity, string? transactionId, decimal currency, string currencyCode, string? productReceipt) =>
        (StoreEntity, TransactionId, Currency, CurrencyCode, ProductReceipt) =
        (storeEntity, transactionId, currency, currencyCode, productReceipt);

    public IapResult(StoreEntity storeEntity, string errorMessage) => (StoreEntity, ErrorMessage) = (storeEntity, errorMessage);

    public StoreEntity StoreEntity { get; }
    public string? TransactionId { get; }

    /// <summary>The amount that was paid, in the currency that <see cref="CurrencyCode"/> names.</summary>
    public decimal Currency { get; }

    public string? CurrencyCode { get; }

    /// <summary>Why the purchase failed, mostly as the name of a <see cref="PurchaseFailureReason"/>. Null if it succeeded.</summary>
    public string? ErrorMessage { get; }

    public string? ProductReceipt { get; }
    public bool IsSuccess => ErrorMessage == null;
}
