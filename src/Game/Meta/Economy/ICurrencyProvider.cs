namespace Embermoor.Meta.Economy;

/// <summary>What a counter on the screen binds to.</summary>
public interface ICurrencyProvider
{
    event Action<CurrencyType>? CurrencyAmountChanged;

    long MaxHeroProgressCurrencyAmount { get; }

    long GetCurrencyAmount(CurrencyType type);
}
