using Embermoor.Meta.Shop;
using Embermoor.Services.Monetisation.Store;

namespace Harness.Headless;

/// <summary>Sells everything for 1. What is paid and not confirmed comes again after a restart.</summary>
public sealed class ScriptedStore : ScriptedService, IPlatformStore
{
    private int _transactions;

    public PurchaseFailureReason? Failure { get; set; }
    public bool HasStock { get; set; } = true;
    public bool IsWaitingForPlayer { get; set; }
    public int? Balance { get; set; }
    public List<StoreProduct> Pending { get; } = [];
    public IReadOnlyDictionary<string, StoreEntity> Catalogue { get; private set; } = new Dictionary<string, StoreEntity>();

    public void Initialize(
        IReadOnlyDictionary<string, StoreEntity> catalogue, Action<PurchaseFailureReason?> onDone, Action<StoreProduct> onDelivered)
    {
        Catalogue = catalogue;
        var pending = Pending.ToList();
        Reply(() =>
        {
            onDone(null);
            pending.ForEach(onDelivered);
        });
    }

    public StoreProduct? GetProduct(string storeProductId) =>
        Catalogue.ContainsKey(storeProductId) ? new StoreProduct(storeProductId, ProductType.Consumable, 1, "1", "XTS", HasStock) : null;

    public void StartPurchase(
        string storeProductId, string? payload, Action<StoreProduct> onCompleted, Action<PurchaseFailureReason> onFailed)
    {
        if (Failure is { } reason)
        {
            Reply(() => onFailed(reason));
            return;
        }

        var paid = GetProduct(storeProductId)! with { TransactionId = $"{++_transactions}", Payload = payload };
        Reply(() => onCompleted(paid));
        Pending.Add(paid);
    }

    public void ConfirmPending(StoreProduct product) => Pending.Remove(product);
    public void Restore(Action<bool> onDone) => Reply(() => onDone(Failure == null));
}
