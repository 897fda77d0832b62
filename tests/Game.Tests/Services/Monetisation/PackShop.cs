using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Shop;
using Embermoor.Services.Monetisation.Store;

namespace Game.Tests.Services.Monetisation;

/// <summary>A shop that only grants. Its pack changes two saves, and it even saves between the two.</summary>
public sealed class PackShop(IStateProvider state, ILog log, EventManager events, IIapManager store, CurrencyManager wallet)
    : StateManager<PackShopState>(state, log, events), IProductSource
{
    public const int GoldInPack = 100;

    public static readonly StoreEntity Pack = new() { ID = "pack", ProductStoreId = "pack", DefaultStorePrice = "3 marks" };

    /// <summary>All that it needs.</summary>
    public static readonly Type[] Managers =
        [typeof(PackShop), typeof(IAPManager), typeof(PauseManager), typeof(CurrencyManager), typeof(LocalizationManager)];

    public List<IapResult> Results { get; } = [];
    public bool IsBroken { get; set; }

    /// <summary>The payloads of all packs that were granted.</summary>
    public IReadOnlyList<string?> Granted => _state.Granted;

    public long Gold => wallet.GetCurrencyAmount(CurrencyType.Hard);

    public IReadOnlyCollection<StoreEntity> GetStoreEntities() => [Pack];

    public void Buy(string? payload = null) => store.Purchase(Pack, (in result) =>
    {
        Results.Add(result);
        if (result.IsSuccess)
            Grant(payload);
    }, payload);

    protected override void OnSetup() => store.OnPostponedPurchase += (productId, payload) =>
    {
        if (Pack.IsSoldAs(productId))
            Grant(payload);
    };

    protected override void CreateNewState() => _state = new PackShopState();

    private void Grant(string? payload)
    {
        if (IsBroken)
            throw new InvalidOperationException("The shop broke");

        wallet.AddCurrencyAmount(CurrencyType.Hard, GoldInPack, null);
        StateProvider.Save(async: false);
        _state.Granted.Add(payload);
        Save();
    }
}

public sealed class PackShopState : TrackingState
{
    public List<string?> Granted { get; } = [];
}
