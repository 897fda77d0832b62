namespace Embermoor.Meta.Economy;

/// <summary>The currencies that the hero has collected in this run. Saved with the run.</summary>
public sealed class BattleCurrencySystemState
{
    public long SoftCurrency { get; set; }
    public long HardCurrency { get; set; }
    public long HeroProgressCurrency { get; set; }
}

public sealed class BattleCurrencySystem(BattleCurrencySystemState state) : ICurrencyProvider
{
    public event Action<CurrencyType>? CurrencyAmountChanged;

    public long MaxHeroProgressCurrencyAmount => 0;

    /// <summary>Always -1: this class only counts what was collected. Balances are in the <see cref="CurrencyManager"/>.</summary>
    public long GetCurrencyAmount(CurrencyType type) => -1;

    public void AddSoftCurrency(float value)
    {
        state.SoftCurrency += RoundUp(value);
        CurrencyAmountChanged?.Invoke(CurrencyType.Soft);
    }

    public void AddHardCurrency(float value)
    {
        state.HardCurrency += RoundUp(value);
        CurrencyAmountChanged?.Invoke(CurrencyType.Hard);
    }

    public void AddHeroProgressCurrency(float value)
    {
        state.HeroProgressCurrency += RoundUp(value);
        CurrencyAmountChanged?.Invoke(CurrencyType.HeroProgress);
    }

    private static long RoundUp(float value) => (long)MathF.Ceiling(value);
}
