namespace Harness.Monkey.Goods;

internal sealed class ExperienceGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game) =>
    [
        ("experience", (long)game.BattleManager.Progression.Experience),
        ("renown", (long)game.AccountManager.Experience),
    ];
}
