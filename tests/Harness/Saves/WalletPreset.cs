using Embermoor.Meta.Economy;

namespace Harness.Saves;

internal sealed class WalletPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age)
    {
        foreach (var currency in Enum.GetValues<CurrencyType>())
        {
            var amount = currency switch { CurrencyType.Soft => 24_680, CurrencyType.Hard => 1_350, _ => 240 };
            game.CurrencyManager.AddCurrencyAmount(currency, age == SaveAge.Late ? amount * 40 : amount, source: null);
        }
    }
}
