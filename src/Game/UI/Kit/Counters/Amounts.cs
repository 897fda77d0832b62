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

    /// <summary>Formats a gain in per cent, such as "+12.5%".</summary>
    public static string FormatGain(float percent) => percent.ToString("+0.#'%'", PluralFormatter.Numbers);
}
