using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Merchants.Views;
using Harness;
using Playtest.Routes;

namespace Playtest.Habits;

/// <summary>Summons a merchant as soon as level and purse allow it.</summary>
internal abstract class SummonHabit(string person) : HubErrandHabit<ShopSpawnWindow>
{
    protected override string Person => person;
    protected override bool IsThere => HubWalk.ZoneOf(person) is ShopSpawnWindowTrigger;

    private string Type => person.ToLowerInvariant();

    /// <summary>A merchant waits for nothing but his price.</summary>
    public static bool IsSavingUp(GameCore game) => game.DefsManager.CommonData.ShopSpawnsCommon.Any(merchant =>
        !game.ShopSpawnsManager.IsNeedHeroLevel(merchant)
        && !game.ShopSpawnsManager.GetShopSpawnStateByType(merchant.ShopSpawnType).IsBought);

    protected override bool HasErrand(GameCore game)
    {
        var merchant = game.ShopSpawnsManager.GetShopSpawnCommonData(Type);
        var (currency, price) = merchant.CurrencyCost.Single();
        return !game.ShopSpawnsManager.IsNeedHeroLevel(merchant) && game.ShopSpawnsManager.CanBuy(currency, price);
    }

    protected override async Task DoErrand(GameDriver driver, ShopSpawnWindow window, Random random)
    {
        await driver.Click("Merchant/Buy");
        await driver.Until(() => driver.Game.ShopSpawnsManager.GetShopSpawnStateByType(Type).IsBought, $"the {Type} is summoned");
        Stats.Tell($"summons the {Type}");
    }
}

internal sealed class SummonMarksmanHabit() : SummonHabit("Marksman");
internal sealed class SummonGamblerHabit() : SummonHabit("Gambler");
internal sealed class SummonAlchemistHabit() : SummonHabit("Alchemist");
internal sealed class SummonWarderHabit() : SummonHabit("Warder");
