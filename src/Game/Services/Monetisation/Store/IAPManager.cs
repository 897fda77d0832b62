using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Shop;

namespace Embermoor.Services.Monetisation.Store;

/// <inheritdoc cref="IIapManager"/>
public sealed partial class IAPManager(
    IStateProvider state, ILog log, EventManager eventManager, PauseManager pause, LazyDependency<IPlatformStore> platformStore,
    LazyDependency<IEnumerable<IProductSource>> sources)
    : StateManager<IapState>(state, log, eventManager), IIapManager
{
    /// <summary>
    /// Seconds without an answer after which the game stops waiting for the store. The time in which the player looks at the checkout
    /// doesn't count.
    /// </summary>
    private const double AnswerTimeout = 30;

    private bool _isRestoring;

    public event Action? OnPricesUpdated;
    public event Action? RestorePurchaseStarted;
    public event Action? RestorePurchaseCompleted;

    public bool IsInitialized { get; private set; }

    /// <inheritdoc cref="IPlatformStore.Balance"/>
    public int? Balance => IsInitialized ? Store.Balance : null;

    private static string ProductIdPrefix => Device.ApplicationId + ".";
    private IPlatformStore Store => platformStore.Value!;

    public Task PostInit()
    {
        var catalogue = new OrderedDictionary<string, StoreEntity>();
        foreach (var entity in sources.Value!.SelectMany(source => source.GetStoreEntities()))
        {
            if (!string.IsNullOrEmpty(entity.ProductStoreId) && !catalogue.TryAdd(GetStoreProductId(entity.ProductStoreId), entity))
                Log.LogError($"Two products have the store id '{entity.ProductStoreId}'");
        }

        TryCall(() => platformStore.Value?.Initialize(catalogue, OnInitialized, HandlePostponed));
        return Task.CompletedTask;
    }

    public string GetStoreProductId(string productId) => ProductIdPrefix + productId;
    public string GetConfigProductId(string productStoreId) => productStoreId.Replace(ProductIdPrefix, "", StringComparison.Ordinal);

    public StoreProduct? GetProduct(StoreEntity entity)
    {
        if (!IsInitialized)
            return null;

        var product = Store.GetProduct(GetStoreProductId(entity.ProductStoreId ?? ""));
        if (product == null)
            Log.LogError($"The store doesn't know the product '{entity.ProductStoreId}' of {entity.ID}");

        return product;
    }

    public bool CanAfford(StoreEntity entity) => Balance is not { } balance || GetProduct(entity)?.Price <= balance;

    public string GetPrice(StoreEntity entity) =>
        GetProduct(entity) is { PriceText.Length: > 0 } product ? product.PriceText : entity.DefaultStorePrice ?? "";

    public void RestorePurchase(Action<bool>? callback)
    {
        if (_isRestoring || _currentPurchase != null)
            callback?.Invoke(false);
        else
            RestoreAsync(callback).Forget();
    }

    protected override void CreateNewState() => _state = new IapState();

    private void OnInitialized(PurchaseFailureReason? failure)
    {
        if (IsInitialized)
            return;

        if (failure != null)
        {
            Log.LogWarning($"There is no store: {failure}");
            return;
        }

        IsInitialized = true;
        OnPricesUpdated?.Invoke();
    }

    private async Task RestoreAsync(Action<bool>? callback)
    {
        _isRestoring = true;
        RestorePurchaseStarted?.Invoke();
        bool? succeeded = null;
        if (IsInitialized && TryCall(() => Store.Restore(answer => succeeded ??= answer)))
            await WaitForStoreAsync(() => succeeded != null);

        _isRestoring = false;
        RestorePurchaseCompleted?.Invoke();
        callback?.Invoke(succeeded == true);
    }

    private async Task WaitForStoreAsync(Func<bool> hasAnswered)
    {
        for (var silence = 0.0; !hasAnswered() && silence < AnswerTimeout; silence += Time.RealDelta)
        {
            await Frame.Next();
            if (Store.IsWaitingForPlayer)
                silence = 0;
        }
    }

    private static bool TryCall(Action call)
    {
        try
        {
            call();
            return true;
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            return false;
        }
    }
}

public sealed class IapState : TrackingState
{
    /// <summary>
    /// Ids of the latest transactions. They are saved together with what was granted, so that a repeated delivery isn't granted twice.
    /// </summary>
    public List<string> GrantedTransactions { get; } = [];
}
