using System.Globalization;
using Embermoor.Meta.Economy;

namespace Embermoor.UI.Kit.Counters;

public static class Amounts
{
    private static readonly NumberFormatInfo Grouped = new() { NumberGroupSeparator = "\u00A0" };

    /// <summary>A price or a count in full, "5 470", and from a million on in the short form of the purses.</summary>
    public static string Format(long amount) => amount < 1_000_000
        ? amount.ToString("N0", Grouped)
        : CurrencyManager.ConvertCurrency(amount);
}
