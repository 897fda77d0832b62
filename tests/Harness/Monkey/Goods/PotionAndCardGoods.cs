using Embermoor.Meta.Inventory;

namespace Harness.Monkey.Goods;

internal sealed class PotionAndCardGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game)
    {
        var potions = game.ConsumablesStateManager;
        var owned = potions.GetEquippedItemInfosList().Concat(potions.GetUnEquippedItemInfosList()).Select(potion => potion.Data.ID);
        var cards = game.InventoryManager.GetEquipment().Where(item => item.Data.Kind == EquipmentType.Taro).Select(card => card.Data.ID);
        return owned.Concat(cards).CountBy(id => id).Select(count => ($"owned {count.Key}", (long)count.Value));
    }
}
