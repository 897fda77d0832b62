namespace Embermoor.Meta.Economy;

/// <summary>An amount of each currency. Amounts can be fractions, since a weak enemy may be worth less than one crystal.</summary>
public sealed class CurrencyAmounts
{
    private static readonly int Count = Enum.GetValues<CurrencyType>().Length;

    private readonly double[] _amounts = new double[Count];

    public double this[CurrencyType type]
    {
        get => _amounts[(int)type];
        set => _amounts[(int)type] = value;
    }
}
