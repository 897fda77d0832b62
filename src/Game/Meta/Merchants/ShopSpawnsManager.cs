using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;

namespace Embermoor.Meta.Merchants;

/// <summary>Which merchants the player has summoned. One payment holds for all hubs.</summary>
public sealed class ShopSpawnsManager(
    IStateProvider state, ILog log, EventManager eventManager, CommonData definitions, LazyDependency<BattleManager> battle,
    CurrencyManager currencies)
    : StateManager<ShopSpawnsState>(state, log, eventManager)
{
    private int Level => battle.Value!.Progression.Level;

    public ShopSpawnCommonData GetShopSpawnCommonData(string type) =>
        definitions.ShopSpawnsCommon.First(data => data.ShopSpawnType == type);
    public ShopSpawnState GetShopSpawnStateByType(string type) => _state.ShopSpawnList.First(saved => saved.ShopSpawnType == type);

    public bool IsNeedHeroLevel(ShopSpawnCommonData merchant) => Level < merchant.HeroLevel;
    public bool IsVisible(ShopSpawnCommonData merchant) => Level >= merchant.VisibilityLevel;
    public bool CanBuy(CurrencyType currency, long amount) => currencies.CanSpend(currency, amount);

    public bool TryToBuy(string type)
    {
        var (merchant, saved) = (GetShopSpawnCommonData(type), GetShopSpawnStateByType(type));
        if (saved.IsBought || IsNeedHeroLevel(merchant)
            || !currencies.TryToSpendCurrency(merchant.CurrencyCost, CurrencySpendSource.ShopNPCSpawnPurchase, type))
        {
            return false;
        }

        StateProvider.SaveTogether(() =>
        {
            saved.IsBought = true;
            Save();
            PushEvent(new ShopBoughtEvent(type));
            PushEvent(new ShopNpcSummonedEvent(type));
        });
        return true;
    }

    protected override void CreateNewState() => _state = new ShopSpawnsState();

    protected override void OnStateLoaded()
    {
        foreach (var merchant in definitions.ShopSpawnsCommon)
        {
            if (!_state.ShopSpawnList.Exists(saved => saved.ShopSpawnType == merchant.ShopSpawnType))
                _state.ShopSpawnList.Add(new ShopSpawnState { ShopSpawnType = merchant.ShopSpawnType });
        }
    }
}

/// <summary>The saved state of all merchants. Written at every save.</summary>
public sealed class ShopSpawnsState : IState
{
    public List<ShopSpawnState> ShopSpawnList { get; } = [];
}

public sealed class ShopSpawnState
{
    public required string ShopSpawnType { get; init; }
    public bool IsBought { get; set; }
}
