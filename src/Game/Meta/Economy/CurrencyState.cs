namespace Embermoor.Meta.Economy;

/// <summary>
/// How much of each currency the player has, and has spent. Both dictionaries contain every currency, even if the save is older than the
/// currency.
/// </summary>
public sealed class CurrencyState : TrackingState
{
    /// <summary>The most crystals that monsters have paid in one period of at least a minute.</summary>
    public long MaxSoftCurrencyAmountFromMobs { get; set; }

    /// <summary>When the last period for measuring the crystals from monsters ended, in milliseconds since 1970.</summary>
    public long LastSoftCalculatingTime { get; set; }

    /// <summary>The capacity for souls, which the Backpack stat raises. Nothing enforces it.</summary>
    public long MaxHeroProgressCurrencyAmount { get; set; }

    public Dictionary<CurrencyType, long> CurrencyAmount { get; } = Zeros();
    public Dictionary<CurrencyType, long> SpentCurrencyAmount { get; } = Zeros();

    private static Dictionary<CurrencyType, long> Zeros() => Enum.GetValues<CurrencyType>().ToDictionary(type => type, _ => 0L);
}
