using Embermoor.Meta.Alchemy;

namespace Harness.Monkey.Goods;

internal sealed class AlchemyGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game)
    {
        var alchemy = game.AlchemyStateManager;
        yield return ("recipes", alchemy.CollectedRecipesInfo.Count);
        yield return ("cauldrons", alchemy.StationsInfo.Count);
        yield return ("finished brews", alchemy.StationsInfo.Count(station => station.State.Status == AlchemyStationStatus.Ready));
        foreach (var herb in alchemy.MaterialsInfo)
            yield return (herb.Data.ID, herb.State.Quantity);
    }
}
