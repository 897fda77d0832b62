using Embermoor.Meta.Economy;

namespace Harness.Saves;

/// <summary>All whom the level allows are summoned, except the marksman, whose shadow still waits.</summary>
internal sealed class MerchantsPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age)
    {
        var merchants = game.ShopSpawnsManager;
        foreach (var merchant in game.DefsManager.CommonData.ShopSpawnsCommon)
        {
            if (merchant.ShopSpawnType == "marksman" || merchants.IsNeedHeroLevel(merchant))
                continue;

            var (currency, price) = merchant.CurrencyCost.Single();
            game.CurrencyManager.AddCurrencyAmount(currency, price, source: null);
            merchants.TryToBuy(merchant.ShopSpawnType);
        }
    }
}
