using Embermoor.Modes.Dungeons;

namespace Harness.Monkey.Goods;

/// <summary>A cooldown that was paid off has been over for longer than any clock can jump.</summary>
internal sealed class DungeonGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game) =>
        from dungeon in game.CoreLogicManager.GetManager<DungeonsDataContainer>()!.Dungeons
        select ($"skipped wait for {dungeon.ID}", game.DungeonsManager.GetTimeToDungeonActivation(dungeon.ID) < long.MinValue / 2 ? 1L : 0);
}
