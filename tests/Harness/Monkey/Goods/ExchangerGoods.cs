using Embermoor.Meta.DailyQuests;

namespace Harness.Monkey.Goods;

/// <summary>The keys, scrolls and the skin that exchangers give are counted with the shop, the inventory and the heroes.</summary>
internal sealed class ExchangerGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game) =>
    [
        ("milestone points", game.FestivalManager.MilestoneProgress),
        ("milestone chests", game.FestivalManager.GetMilestoneData().Count(chest => chest.Status == RewardStatus.Collected)),
    ];
}
