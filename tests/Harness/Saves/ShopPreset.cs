using Embermoor.Meta.Shop;

namespace Harness.Saves;

internal sealed class ShopPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age)
    {
        foreach (var key in Enum.GetValues<ChestKeyType>().Where(key => key != ChestKeyType.None))
            game.ShopManager.AddChestKey(key, age == SaveAge.Late ? 12 : 2);
    }
}
