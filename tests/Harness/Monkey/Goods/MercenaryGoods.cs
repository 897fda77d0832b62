using Embermoor.Meta.Mercenaries;

namespace Harness.Monkey.Goods;

internal sealed class MercenaryGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game)
    {
        foreach (var mercenary in game.MercenaryManager.Mercenaries)
            yield return ($"mercenary {mercenary.MercenaryType}", mercenary.CurrentLevel);
        foreach (var track in Enum.GetValues<AltarUpgradeData.UpgradeType>())
            yield return ($"altar {track}", game.MercenaryManager.GetCurrentUpgrade(track).UpgradeLevel);
    }
}
