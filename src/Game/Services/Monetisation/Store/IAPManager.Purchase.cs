using Embermoor.Engine;
using Embermoor.Meta.Shop;

namespace Embermoor.Services.Monetisation.Store;

public sealed partial class IAPManager
{
    private const int RememberedTransactions = 200;

    private CurrentPurchase? _currentPurchase;

    public event Action? OnPurchaseStarted;
    public event Action<string>? OnPurchaseSucceed;
    public event Action<string>? OnPurchasingFailed;
    public event Action<string, string?>? OnPostponedPurchase;

    /// <summary>Raised when a purchase that the player has just made was granted. Used for attribution.</summary>
    public event Action<StoreProduct>? OnProcessPurchase;

    public void Purchase(StoreEntity entity, PurchaseCallback? callback, string? payload = null)
    {
        var purchase = new CurrentPurchase(entity, callback);
        if (_currentPurchase != null || _isRestoring)
        {
            // No event is pushed, since that would close the waiting screen of the purchase in progress.
            Log.LogWarning("Multiple simultaneous purchases!");
            purchase.Fail(nameof(PurchaseFailureReason.ExistingPurchasePending));
            return;
        }

        _currentPurchase = purchase;
        PurchaseAsync(purchase, payload).Forget();
    }

    private async Task PurchaseAsync(CurrentPurchase purchase, string? payload)
    {
        try
        {
            OnPurchaseStarted?.Invoke();
            var product = GetProduct(purchase.StoreEntity);
            if (!IsInitialized)
                Fail(purchase, nameof(PurchaseFailureReason.PurchasingUnavailable));
            else if (product == null)
                Fail(purchase, nameof(PurchaseFailureReason.ProductUnavailable));
            else if (!product.IsAvailable)
                Fail(purchase, $"Product '{product.Id}' is unavailable to purchase");
            else
                await AskStoreAsync(purchase, product.Id, payload);
        }
        finally
        {
            // Only needed after an exception or if the store gave no answer. A later answer is handled as a postponed purchase.
            Fail(purchase, nameof(PurchaseFailureReason.Unknown));
        }
    }

    private async Task AskStoreAsync(CurrentPurchase purchase, string storeProductId, string? payload)
    {
        await Frame.Next();
        purchase.Pause = pause.Hold();
        await Frame.Next();
        Store.StartPurchase(
            storeProductId, payload, product => HandlePurchase(purchase, product), reason => OnFailed(purchase, storeProductId, reason));
        await WaitForStoreAsync(() => _currentPurchase != purchase);
    }

    private void HandlePurchase(CurrentPurchase purchase, StoreProduct product)
    {
        if (_currentPurchase == purchase && IsGranted(product))
            Fail(purchase, nameof(PurchaseFailureReason.DuplicateTransaction));

        if (_currentPurchase != purchase)
        {
            HandlePostponed(product);
            return;
        }

        purchase.Pause?.Dispose();
        Fulfil(product, () => purchase.Success(product));
        _currentPurchase = null;
        OnPurchaseSucceed?.Invoke(purchase.ProductId);
        OnProcessPurchase?.Invoke(product);
    }

    private void HandlePostponed(StoreProduct product)
    {
        if (OnPostponedPurchase is { } grant)
            Fulfil(product, () => grant(product.Id, product.Payload));
    }

    /// <summary>
    /// Grants a purchase, saves it and then confirms it to the store. If the game is killed, the next start finds either the complete grant
    /// or nothing of it.
    /// </summary>
    private void Fulfil(StoreProduct product, Action grant) => TryCall(() =>
    {
        var isSaved = StateProvider.SaveTogether(() =>
        {
            if (IsGranted(product))
                return;

            grant();
            Remember(product);
        });
        if (isSaved)
            Store.ConfirmPending(product);
    });

    private bool IsGranted(StoreProduct product) => _state.GrantedTransactions.Contains(product.TransactionId!);

    private void Remember(StoreProduct product)
    {
        _state.GrantedTransactions.Add(product.TransactionId!);
        if (_state.GrantedTransactions.Count > RememberedTransactions)
            _state.GrantedTransactions.RemoveAt(0);

        Save();
    }

    private void OnFailed(CurrentPurchase purchase, string storeProductId, PurchaseFailureReason reason)
    {
        if (reason == PurchaseFailureReason.DuplicateTransaction && _currentPurchase == purchase)
            PushEvent(new DuplicateTransactionEvent(storeProductId));

        Fail(purchase, reason.ToString());
    }

    private void Fail(CurrentPurchase purchase, string error)
    {
        if (_currentPurchase != purchase)
            return;

        LogDebug($"The purchase of '{purchase.ProductId}' failed: {error}");
        purchase.Pause?.Dispose();
        TryCall(() => purchase.Fail(error));
        _currentPurchase = null;
        OnPurchasingFailed?.Invoke(purchase.ProductId);
    }
}
