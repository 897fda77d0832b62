using Embermoor.Meta.Alchemy;

namespace Harness.Monkey.Goods;

internal sealed class AlchemyGoods : IGoods
{
    private const string FinishedBrews = "finished brews";

    public bool MayRiseAtStart(string name) => name == FinishedBrews;

    public IEnumerable<(string Name, long Amount)> Count(GameCore game)
    {
        var alchemy = game.AlchemyStateManager;
        yield return ("recipes", alchemy.CollectedRecipesInfo.Count);
        yield return ("cauldrons", alchemy.StationsInfo.Count);
        yield return (FinishedBrews, alchemy.StationsInfo.Count(station => station.State.Status == AlchemyStationStatus.Ready));
        foreach (var herb in alchemy.MaterialsInfo)
            yield return (herb.Data.ID, herb.State.Quantity);
    }
}
