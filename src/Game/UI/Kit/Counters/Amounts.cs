using Embermoor.Core.Texts;
using Embermoor.Meta.Economy;

namespace Embermoor.UI.Kit.Counters;

public static class Amounts
{
    /// <summary>
    /// Formats a price or count: in full below a million, such as "5 470", otherwise in the short form that the HUD uses for currencies.
    /// </summary>
    public static string Format(long amount) => amount < 1_000_000
        ? amount.ToString("N0", PluralFormatter.Numbers)
        : CurrencyManager.ConvertCurrency(amount);
}
