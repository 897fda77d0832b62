using Embermoor.Modes.Dungeons;
using Microsoft.Extensions.DependencyInjection;

namespace Harness.Monkey.Goods;

internal sealed class DungeonGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game) =>
        game.CoreLogicManager.ServiceProvider.GetRequiredService<DungeonsDataContainer>().Dungeons
            .Select(dungeon => ($"entry to {dungeon.ID}", game.DungeonsManager.IsAvailableDungeon(dungeon.ID) ? 1L : 0));
}
