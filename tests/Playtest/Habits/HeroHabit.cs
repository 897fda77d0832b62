using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Heroes;
using Embermoor.UI.Kit.Overlays;
using Harness;
using Playtest.Routes;

namespace Playtest.Habits;

/// <summary>At home, raises its hero and recruits the others. It stays with the first, whom the lands are tuned for.</summary>
internal sealed class HeroHabit : Habit
{
    /// <summary>A hero is bought with a third of the purse at most.</summary>
    private const int Wealth = 3;

    public override bool IsDue(GameDriver driver, PlayStats stats) =>
        HubWalk.IsAtHome && (driver.Game.HeroesManager.CanBuyLevel(driver.Game.HeroesManager.CurrentHero) || Recruit(driver.Game) != null);

    public override async Task Run(GameDriver driver, Random random)
    {
        var heroes = driver.Game.HeroesManager;
        var own = heroes.CurrentHero;
        await driver.ShowHero(own);
        while (heroes.CanBuyLevel(own))
        {
            var level = heroes.GetHeroState(own)!.Level;
            await driver.Click("LevelUp");
            await driver.Until(() => heroes.GetHeroState(own)!.Level > level, "the hero has risen");
        }

        if (Recruit(driver.Game) is { } other)
        {
            await driver.ShowHero(other);
            await driver.Click("Hire");
            await driver.Until(() => heroes.CurrentHero == other && WindowCatalog.Top is not ProcessingLoaderController,
                $"{other} has joined");
            await driver.ShowHero(own);
            await driver.Click("Select");
        }

        await driver.CloseAll();
    }

    private static string? Recruit(GameCore game) => game.HeroesManager.GetHeroesId().Find(id =>
        !game.HeroesManager.GetHeroState(id)!.IsBought && IsWithinReach(game, game.HeroesManager.GetPriceData(id)));

    private static bool IsWithinReach(GameCore game, HeroPriceData price) => price.PriceKind switch
    {
        HeroPriceKind.LevelProgress => game.BattleManager.Progression.Level >= price.OpeningLevel,
        HeroPriceKind.Soft => game.CurrencyManager.CanSpend(CurrencyType.Soft, price.InGameCurrencyPrice * Wealth),
        _ => false,
    };
}
