using Embermoor.Battle.Logic.Upgrades;

namespace Harness.Monkey.Goods;

internal sealed class HeroGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game)
    {
        yield return ("talents", game.TalentManager.Level);
        foreach (var stat in Enum.GetValues<UpgradeType>())
            yield return ($"stat {stat}", game.UpgradeStatsManager.GetCurrentLevel(stat));
    }
}
