namespace Embermoor.Meta.Economy;

public static class CurrencyManagerExtension
{
    /// <summary>The only entry of a price. Nothing is sold for several currencies at once.</summary>
    public static (CurrencyType Type, long Amount) Single(this IReadOnlyDictionary<CurrencyType, long> price)
    {
        if (price.Count == 0)
            throw new ArgumentOutOfRangeException(nameof(price), "Can't handle a price without a currency");

        if (price.Count > 1)
            throw new NotImplementedException("Can't handle a price with more than one currency");

        var (type, amount) = price.First();
        return (type, amount);
    }
}
