namespace Harness;

public static class Hiring
{
    /// <summary>Pays for a mercenary's levels up to this one, as far as the hero's level allows.</summary>
    public static void Hire(this GameCore game, string type, int level)
    {
        var mercenaries = game.MercenaryManager;
        for (var from = mercenaries.GetMercenaryStateByType(type)!.CurrentLevel; from < level; from++)
        {
            var step = mercenaries.GetMercenaryData(type, from)!;
            game.CurrencyManager.AddCurrencyAmount(step.CurrencyType, step.Cost, source: null);
            mercenaries.UpgradeLevelMercenarySpotByType(type);
        }
    }

    /// <summary>As if every hired mercenary had been left alone for a while.</summary>
    public static void FillMercenaryBags(this GameCore game)
    {
        foreach (var mercenary in game.MercenaryManager.Mercenaries)
            (mercenary.OfflineCollect, mercenary.OnlineCollect) = (mercenary.MaxOfflineCollectSize, mercenary.MaxOnlineCollectSize);
    }
}
