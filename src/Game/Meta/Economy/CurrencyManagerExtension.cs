namespace Embermoor.Meta.Economy;

public static class CurrencyManagerExtension
{
    /// <summary>The currency and the amount of a price. Throws unless the price has exactly one currency.</summary>
    public static (CurrencyType Type, long Amount) Single(this IReadOnlyDictionary<CurrencyType, long> price)
    {
        if (price.Count == 0)
            throw new ArgumentOutOfRangeException(nameof(price), "Can't handle a price without a currency");

        if (price.Count > 1)
            throw new NotImplementedException("A price with more than one currency is not supported");

        var (type, amount) = price.First();
        return (type, amount);
    }
}
