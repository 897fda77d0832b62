namespace Harness.Monkey.Goods;

internal sealed class InventoryGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game) =>
    [
        .. game.InventoryManager.GetEquipment()
            .Select(piece => ($"level of {piece.State.ID} {piece.State.UniqueID}", (long)piece.State.Level)),
        .. game.InventoryManager.GetMaterials().Select(stack => (stack.State.ID, (long)stack.State.Quantity)),
    ];
}
