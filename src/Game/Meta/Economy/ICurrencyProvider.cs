namespace Embermoor.Meta.Economy;

/// <summary>The balances that a currency counter on the screen shows.</summary>
public interface ICurrencyProvider
{
    event Action<CurrencyType>? CurrencyAmountChanged;

    long MaxHeroProgressCurrencyAmount { get; }

    long GetCurrencyAmount(CurrencyType type);
}
