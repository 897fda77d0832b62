using Embermoor.Battle.Logic.Upgrades;

namespace Harness.Monkey.Goods;

internal sealed class HeroGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game)
    {
        yield return ("talents", game.TalentManager.Level);
        foreach (var stat in Enum.GetValues<UpgradeType>())
            yield return ($"stat {stat}", game.UpgradeStatsManager.GetCurrentLevel(stat));
        foreach (var id in game.HeroesManager.GetHeroesId())
            yield return ($"hero {id}", game.HeroesManager.GetHeroState(id) is { IsBought: true } hero ? hero.Level : 0);
        foreach (var id in game.HeroesSkinsManager.GetSkinsId())
            yield return ($"skin {id}", game.HeroesSkinsManager.IsBought(id) ? 1 : 0);
    }
}
