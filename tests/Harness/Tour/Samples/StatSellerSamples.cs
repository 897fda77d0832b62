using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Meta.Economy;
using Embermoor.Meta.StatSellers;

namespace Harness.Tour.Samples;

internal abstract class StatSellerSample(string person) : WindowSample<UpgradeStatsWindow>
{
    private ShopController Seller => Content.Load<ShopController>(person)!;

    public override Task Open(GameDriver driver) => driver.Show(new UpgradeStatsWindowData(Seller.UpgradeTypes, Seller.Type));
}

/// <summary>With a stat that waits for the hero's level.</summary>
internal sealed class ArmourerSample() : StatSellerSample("ArmourerPerson")
{
    protected override void Prepare(GameCore game)
    {
        var upgrades = game.UpgradeStatsManager;
        while (!upgrades.IsNeedHeroLevel(UpgradeType.Attack) && upgrades.GetCurrentStatsData(UpgradeType.Attack) is { } next)
        {
            game.CurrencyManager.AddCurrencyAmount(CurrencyType.Soft, next.Cost, source: null);
            upgrades.UpgradeStatsLevel(UpgradeType.Attack);
        }
    }
}

internal sealed class MarksmanSample() : StatSellerSample("MarksmanPerson")
{
    public override string State => "Marksman";
}

internal sealed class WarderSample() : StatSellerSample("WarderPerson")
{
    public override string State => "Warder";
}
