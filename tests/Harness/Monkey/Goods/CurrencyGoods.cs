using Embermoor.Meta.Economy;

namespace Harness.Monkey.Goods;

/// <summary>The whole wallet.</summary>
internal sealed class CurrencyGoods : IGoods
{
    private static readonly Dictionary<CurrencyType, string> Names = new()
    {
        [CurrencyType.Soft] = "crystals",
        [CurrencyType.Hard] = "gold",
        [CurrencyType.HeroProgress] = "souls",
        [CurrencyType.Amethyst] = "amethysts",
        [CurrencyType.FestivalCurrency] = "festival stars",
        [CurrencyType.RecurringCurrency] = "hunt tokens",
        [CurrencyType.BloodEssence] = "essence",
        [CurrencyType.HomewardBone] = "wishbones",
    };

    public IEnumerable<(string Name, long Amount)> Count(GameCore game) =>
        Enum.GetValues<CurrencyType>().Select(currency => (Names[currency], game.CurrencyManager.GetCurrencyAmount(currency)));
}
