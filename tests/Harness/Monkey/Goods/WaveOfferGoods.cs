using Embermoor.Meta.Shop;

namespace Harness.Monkey.Goods;

/// <summary>What the two offers at the wave gate hold.</summary>
internal sealed class WaveOfferGoods : IGoods
{
    public IEnumerable<(string Name, long Amount)> Count(GameCore game)
    {
        var potions = game.ConsumablesStateManager;
        yield return ("keys from the wave gate", game.ShopManager.GetChestKeyAmount(ChestKeyType.Rich));
        yield return ("potions from the wave gate", potions.GetEquippedItemInfosList().Concat(potions.GetUnEquippedItemInfosList())
            .Count(potion => game.MobsWavesManager.CommonData.LoserOfferReward.ContainsKey(potion.Data.ID)));
    }
}
