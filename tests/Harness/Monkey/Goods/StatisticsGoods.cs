using Embermoor.Meta.Statistics;
using static Embermoor.Meta.Statistics.GameStatistics;

namespace Harness.Monkey.Goods;

/// <summary>A deed that was paid for stays counted, or a quest would ask for it again.</summary>
internal sealed class StatisticsGoods : IGoods
{
    private static readonly GameStatistics[] PaidDeeds =
    [
        UpgradeEquipment, UpgradeHero, UnlockHero, StatsUpgraded, ChestOpened, MercenaryLevel, NpcSummoned, HardCurrencySpent,
        LocalQuestFinished,
    ];

    public IEnumerable<(string Name, long Amount)> Count(GameCore game) =>
        PaidDeeds.Select(deed => ($"count of {deed}", (long)game.StatisticsManager.GetCount(deed)));
}
