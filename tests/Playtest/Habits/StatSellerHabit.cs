using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.StatSellers;
using Harness;
using Playtest.Routes;

namespace Playtest.Habits;

/// <summary>Buys the cheapest level that a seller has, again and again, but never with more than half of the purse at once.</summary>
internal abstract class StatSellerHabit(string person) : HubErrandHabit<UpgradeStatsWindow>
{
    protected override string Person => person;

    /// <summary>Empty while his place still waits for him to be summoned.</summary>
    private List<UpgradeType> Wares => HubWalk.ZoneOf(person)?.Get<ShopController>()?.UpgradeTypes ?? [];

    protected override bool HasErrand(GameCore game) =>
        !SummonHabit.IsSavingUp(game) && !QuestPanel.WantsSavings && Cheapest(game.UpgradeStatsManager) != null;

    protected override async Task DoErrand(GameDriver driver, UpgradeStatsWindow window, Random random)
    {
        var upgrades = driver.Game.UpgradeStatsManager;
        while (Cheapest(upgrades) is { } row)
        {
            await driver.Click(window.AbilityViews[Wares.IndexOf(row.Type)].GetInChildren<Button>()!);
            await driver.Until(() => upgrades.GetCurrentLevel(row.Type) > row.Level, $"{row.Type} has risen");
        }
    }

    private UpgradeData? Cheapest(UpgradeStatsManager upgrades) => Wares
        .Where(type => !upgrades.IsNeedHeroLevel(type))
        .Select(upgrades.GetCurrentStatsData)
        .OfType<UpgradeData>()
        .Where(row => upgrades.CanBuy(upgrades.GetStatDataByType(row.Type)!.Currency, row.Cost * 2))
        .MinBy(row => row.Cost);
}

internal sealed class ArmourerHabit() : StatSellerHabit("Armourer");
internal sealed class MarksmanHabit() : StatSellerHabit("Marksman");
internal sealed class WarderHabit() : StatSellerHabit("Warder");
