namespace Embermoor.Meta.Economy;

/// <summary>The saved wallet. Both maps hold every currency, also one that a save does not know yet.</summary>
public sealed class CurrencyState : TrackingState
{
    /// <summary>The most crystals that monsters have paid in one sampling window, which lasts at least a minute.</summary>
    public long MaxSoftCurrencyAmountFromMobs { get; set; }

    /// <summary>When the last sampling window for the crystal income from monsters closed, in milliseconds since 1970.</summary>
    public long LastSoftCalculatingTime { get; set; }

    /// <summary>The capacity for souls, which the Backpack stat raises. Nothing enforces it.</summary>
    public long MaxHeroProgressCurrencyAmount { get; set; }

    public Dictionary<CurrencyType, long> CurrencyAmount { get; } = Zeros();
    public Dictionary<CurrencyType, long> SpentCurrencyAmount { get; } = Zeros();

    private static Dictionary<CurrencyType, long> Zeros() => Enum.GetValues<CurrencyType>().ToDictionary(type => type, _ => 0L);
}
